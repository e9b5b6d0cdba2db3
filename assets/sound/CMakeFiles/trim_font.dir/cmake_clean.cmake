file(REMOVE_RECURSE
  "../../bin/trim_font"
  "../../bin/trim_font.pdb"
  "CMakeFiles/trim_font.dir/__/__/tools/src/trim_font/main.cpp.o"
  "CMakeFiles/trim_font.dir/__/__/tools/src/trim_font/main.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/trim_font.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
