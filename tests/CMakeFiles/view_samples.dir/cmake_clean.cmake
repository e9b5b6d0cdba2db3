file(REMOVE_RECURSE
  "CMakeFiles/view_samples.dir/__/units/tests/samples.cpp.o"
  "CMakeFiles/view_samples.dir/__/units/tests/samples.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/view_samples.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
