file(REMOVE_RECURSE
  "CMakeFiles/host.dir/units/src/host.cpp.o"
  "CMakeFiles/host.dir/units/src/host.cpp.o.d"
  "libhost.a"
  "libhost.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/host.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
