file(REMOVE_RECURSE
  "../bin/AnimMainfest.json"
  "../bin/gameConfig.db"
  "../bin/languages/JA.txt"
  "../bin/languages/ZH_CN.txt"
  "../bin/languages/ZH_TW.txt"
  "CMakeFiles/game_data"
)

# Per-language clean rules from dependency scanning.
foreach(lang )
  include(CMakeFiles/game_data.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
