file(REMOVE_RECURSE
  "CMakeFiles/bench_arcade.dir/bench/bench_arcade.cpp.o"
  "CMakeFiles/bench_arcade.dir/bench/bench_arcade.cpp.o.d"
  "bin/bench_arcade"
  "bin/bench_arcade.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_arcade.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
