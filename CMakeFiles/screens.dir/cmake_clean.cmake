file(REMOVE_RECURSE
  "CMakeFiles/screens.dir/tools/src/screens.cpp.o"
  "CMakeFiles/screens.dir/tools/src/screens.cpp.o.d"
  "bin/screens"
  "bin/screens.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/screens.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
