// Forms for the stories of single heroes. They have no backdrop, and their portraits are larger and stand on the lower
// edge.
use stage

define enterAs id who x z=1001
  addPortrait dialogue id={id} modelId=Model_{who} rotationX=1 scale=0.8 zorder={z} refpt={x},0 y=80 {...}
define enter who x z=1001
  enterAs {who} {who} {x} {z} {...}
define move who x seconds=0.3
  moveTo {who} {seconds} refpt={x},0 y=80 {...}

// Layers over the stage: `dimPlane` darkens what is behind the portraits, `coverPlane` hides everything. On the cover
// stand the `caption`, which `type` writes letter by letter, and the `aside`.
define dimPlane opacity=0.4
  plane colorBg 1000 {opacity}
define coverPlane z=3000
  plane colorBg2 {z}
define caption z=3001
  Text bz1 zorder={z} anchorPoint=0.5,1 refpt=0.5,0.55 {...}
define aside texts
  Aside aside texts={texts} zorder=4000 anchorPoint=0.5,0.5 refpt=0.5,0.5
define type line interval=0.12
  typeOut bz1 {line} interval={interval}

// What the player says. It needs no portrait.
define player side line
  voice FT_Player_Name {side} {line}
