file(REMOVE_RECURSE
  "CMakeFiles/battle_session.dir/units/src/qel/battle/session.cpp.o"
  "CMakeFiles/battle_session.dir/units/src/qel/battle/session.cpp.o.d"
  "CMakeFiles/battle_session.dir/units/src/qel/battle/session/challenge.cpp.o"
  "CMakeFiles/battle_session.dir/units/src/qel/battle/session/challenge.cpp.o.d"
  "CMakeFiles/battle_session.dir/units/src/qel/battle/session/trial.cpp.o"
  "CMakeFiles/battle_session.dir/units/src/qel/battle/session/trial.cpp.o.d"
  "libbattle_session.a"
  "libbattle_session.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/battle_session.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
