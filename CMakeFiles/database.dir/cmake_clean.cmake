file(REMOVE_RECURSE
  "CMakeFiles/database.dir/units/src/database.cpp.o"
  "CMakeFiles/database.dir/units/src/database.cpp.o.d"
  "libdatabase.a"
  "libdatabase.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/database.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
