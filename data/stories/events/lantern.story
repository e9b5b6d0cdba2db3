// A snapshot from the lantern festival, gone as soon as it is seen.
use stage

story lantern_05 scene=lantern_05_scene action=start
  Image bg name=bg image=asset/story/lantern_image_5.png visible=false anchorPoint=0.5,0.5 refpt=0.5,0.5
  noSkip
  off curtain
  updateNode bg visible=true
  sleep 0.8
  off bg
