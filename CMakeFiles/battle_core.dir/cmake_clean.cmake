file(REMOVE_RECURSE
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/ai.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/ai.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/attributes.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/attributes.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/basics.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/basics.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/buffs.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/buffs.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/field.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/field.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/guide.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/guide.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/logic.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/logic.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/modes.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/modes.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/players.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/players.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/records.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/records.cpp.o.d"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/skills.cpp.o"
  "CMakeFiles/battle_core.dir/units/src/qel/battle/core/skills.cpp.o.d"
  "libbattle_core.a"
  "libbattle_core.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/battle_core.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
