file(REMOVE_RECURSE
  "CMakeFiles/qel-battle.dir/tools/src/qel-battle.cpp.o"
  "CMakeFiles/qel-battle.dir/tools/src/qel-battle.cpp.o.d"
  "bin/qel-battle"
  "bin/qel-battle.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/qel-battle.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
