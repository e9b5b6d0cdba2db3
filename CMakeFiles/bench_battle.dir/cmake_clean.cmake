file(REMOVE_RECURSE
  "CMakeFiles/bench_battle.dir/bench/bench_battle.cpp.o"
  "CMakeFiles/bench_battle.dir/bench/bench_battle.cpp.o.d"
  "bin/bench_battle"
  "bin/bench_battle.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_battle.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
