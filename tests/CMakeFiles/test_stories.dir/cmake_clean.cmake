file(REMOVE_RECURSE
  "../bin/test_stories"
  "../bin/test_stories.pdb"
  "CMakeFiles/test_stories.dir/InSourceFolder.cpp.o"
  "CMakeFiles/test_stories.dir/InSourceFolder.cpp.o.d"
  "CMakeFiles/test_stories.dir/__/units/tests/stories.cpp.o"
  "CMakeFiles/test_stories.dir/__/units/tests/stories.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/test_stories.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
