file(REMOVE_RECURSE
  "../bin/test_battle"
  "../bin/test_battle.pdb"
  "CMakeFiles/test_battle.dir/InSourceFolder.cpp.o"
  "CMakeFiles/test_battle.dir/InSourceFolder.cpp.o.d"
  "CMakeFiles/test_battle.dir/__/units/tests/battles.cpp.o"
  "CMakeFiles/test_battle.dir/__/units/tests/battles.cpp.o.d"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core.cpp.o"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core.cpp.o.d"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core/guide.cpp.o"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core/guide.cpp.o.d"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/rules.cpp.o"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/rules.cpp.o.d"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/rules/autoChess.cpp.o"
  "CMakeFiles/test_battle.dir/__/units/tests/qel/rules/autoChess.cpp.o.d"
  "CMakeFiles/test_battle.dir/__/units/tests/skills.cpp.o"
  "CMakeFiles/test_battle.dir/__/units/tests/skills.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/test_battle.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
