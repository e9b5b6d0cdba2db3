file(REMOVE_RECURSE
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag/view.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag/view.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/customdata.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/customdata.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop/view.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop/view.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo/view.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo/view.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/reset.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/reset.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting/view.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting/view.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task.cpp.o.d"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task/view.cpp.o"
  "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task/view.cpp.o.d"
  "libfeature_player.a"
  "libfeature_player.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/feature_player.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
