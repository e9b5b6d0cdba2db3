file(REMOVE_RECURSE
  "CMakeFiles/game.dir/ModuleList.cpp.o"
  "CMakeFiles/game.dir/ModuleList.cpp.o.d"
  "libgame.a"
  "libgame.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/game.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
