file(REMOVE_RECURSE
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared.cpp.o"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared.cpp.o.d"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/battle.cpp.o"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/battle.cpp.o.d"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/boards.cpp.o"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/boards.cpp.o.d"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/entries.cpp.o"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/entries.cpp.o.d"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/popups.cpp.o"
  "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/popups.cpp.o.d"
  "libfeature_shared.a"
  "libfeature_shared.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/feature_shared.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
