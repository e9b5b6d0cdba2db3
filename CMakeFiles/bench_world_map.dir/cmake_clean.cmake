file(REMOVE_RECURSE
  "CMakeFiles/bench_world_map.dir/bench/bench_world_map.cpp.o"
  "CMakeFiles/bench_world_map.dir/bench/bench_world_map.cpp.o.d"
  "bin/bench_world_map"
  "bin/bench_world_map.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_world_map.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
