file(REMOVE_RECURSE
  "CMakeFiles/bench_views.dir/bench/bench_views.cpp.o"
  "CMakeFiles/bench_views.dir/bench/bench_views.cpp.o.d"
  "bin/bench_views"
  "bin/bench_views.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/bench_views.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
