file(REMOVE_RECURSE
  "CMakeFiles/bench_battle_screen.dir/bench/bench_battle_screen.cpp.o"
  "CMakeFiles/bench_battle_screen.dir/bench/bench_battle_screen.cpp.o.d"
  "bin/bench_battle_screen"
  "bin/bench_battle_screen.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_battle_screen.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
