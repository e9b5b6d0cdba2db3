file(REMOVE_RECURSE
  "CMakeFiles/bench_tower.dir/bench/bench_tower.cpp.o"
  "CMakeFiles/bench_tower.dir/bench/bench_tower.cpp.o.d"
  "bin/bench_tower"
  "bin/bench_tower.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_tower.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
