file(REMOVE_RECURSE
  "CMakeFiles/dev.dir/units/src/dev/console.cpp.o"
  "CMakeFiles/dev.dir/units/src/dev/console.cpp.o.d"
  "CMakeFiles/dev.dir/units/src/dev/console/entries.cpp.o"
  "CMakeFiles/dev.dir/units/src/dev/console/entries.cpp.o.d"
  "CMakeFiles/dev.dir/units/src/dev/gallery.cpp.o"
  "CMakeFiles/dev.dir/units/src/dev/gallery.cpp.o.d"
  "CMakeFiles/dev.dir/units/src/dev/gallery/pages.cpp.o"
  "CMakeFiles/dev.dir/units/src/dev/gallery/pages.cpp.o.d"
  "libdev.a"
  "libdev.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/dev.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
