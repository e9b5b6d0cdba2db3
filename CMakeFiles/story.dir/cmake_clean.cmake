file(REMOVE_RECURSE
  "CMakeFiles/story.dir/units/src/story.cpp.o"
  "CMakeFiles/story.dir/units/src/story.cpp.o.d"
  "CMakeFiles/story.dir/units/src/story/boxes.cpp.o"
  "CMakeFiles/story.dir/units/src/story/boxes.cpp.o.d"
  "CMakeFiles/story.dir/units/src/story/guide.cpp.o"
  "CMakeFiles/story.dir/units/src/story/guide.cpp.o.d"
  "CMakeFiles/story.dir/units/src/story/nodes.cpp.o"
  "CMakeFiles/story.dir/units/src/story/nodes.cpp.o.d"
  "CMakeFiles/story.dir/units/src/story/script.cpp.o"
  "CMakeFiles/story.dir/units/src/story/script.cpp.o.d"
  "CMakeFiles/story.dir/units/src/story/steps.cpp.o"
  "CMakeFiles/story.dir/units/src/story/steps.cpp.o.d"
  "CMakeFiles/story.dir/units/src/story/tools.cpp.o"
  "CMakeFiles/story.dir/units/src/story/tools.cpp.o.d"
  "libstory.a"
  "libstory.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/story.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
