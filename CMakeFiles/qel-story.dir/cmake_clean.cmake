file(REMOVE_RECURSE
  "CMakeFiles/qel-story.dir/tools/src/qel-story.cpp.o"
  "CMakeFiles/qel-story.dir/tools/src/qel-story.cpp.o.d"
  "bin/qel-story"
  "bin/qel-story.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/qel-story.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
