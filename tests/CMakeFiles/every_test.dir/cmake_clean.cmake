file(REMOVE_RECURSE
  "CMakeFiles/every_test.dir/EveryTest.cpp.o"
  "CMakeFiles/every_test.dir/EveryTest.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/every_test.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
