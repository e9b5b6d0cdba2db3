file(REMOVE_RECURSE
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide/view.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide/view.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/heroPoster.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/heroPoster.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home/view.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home/view.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news/view.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news/view.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster/view.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster/view.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong.cpp.o.d"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong/view.cpp.o"
  "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong/view.cpp.o.d"
  "libfeature_lobby.a"
  "libfeature_lobby.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/feature_lobby.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
