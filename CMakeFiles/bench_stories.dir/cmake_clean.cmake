file(REMOVE_RECURSE
  "CMakeFiles/bench_stories.dir/bench/bench_stories.cpp.o"
  "CMakeFiles/bench_stories.dir/bench/bench_stories.cpp.o.d"
  "bin/bench_stories"
  "bin/bench_stories.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_stories.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
