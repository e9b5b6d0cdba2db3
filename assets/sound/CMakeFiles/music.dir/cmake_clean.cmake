file(REMOVE_RECURSE
  "../../bin/music/Mus_Active_Card_1.mid"
  "../../bin/music/Mus_Arena_Battle.mid"
  "../../bin/music/Mus_Club.mid"
  "../../bin/music/Mus_Dafeiji.mid"
  "../../bin/music/Mus_Dafeiji_1.mid"
  "../../bin/music/Mus_Home.mid"
  "../../bin/music/Mus_Level_Normal.mid"
  "../../bin/music/Mus_Lilian.mid"
  "../../bin/music/Mus_Login.mid"
  "../../bin/music/Mus_Main_Scene.mid"
  "../../bin/music/Mus_MidAutumn.mid"
  "../../bin/music/Mus_Olvessa_Theme.mid"
  "../../bin/music/Mus_Story_1.mid"
  "../../bin/music/Mus_Tiantai.mid"
  "../../bin/music/Mus_XZ_3.mid"
  "../../bin/music/instruments.sf2"
  "CMakeFiles/music"
)

# Per-language clean rules from dependency scanning.
foreach(lang )
  include(CMakeFiles/music.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
