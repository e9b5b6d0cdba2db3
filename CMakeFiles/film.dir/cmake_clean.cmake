file(REMOVE_RECURSE
  "CMakeFiles/film.dir/tools/src/film.cpp.o"
  "CMakeFiles/film.dir/tools/src/film.cpp.o.d"
  "bin/film"
  "bin/film.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/film.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
