// The stories of single heroes. They have no backdrop, and larger portraits that stand on the lower edge.
use stage

define enterAs id who x z=1001
  addPortrait dialogue id={id} modelId=Model_{who} rotationX=1 scale=0.8 zorder={z} refpt={x},0 y=80 {...}
define enter who x z=1001
  enterAs {who} {who} {x} {z} {...}
define move who x seconds=0.3
  moveTo {who} {seconds} refpt={x},0 y=80 {...}

// The dim layer "colorBg", the black cover "colorBg2", the caption "bz1" and the aside.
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

// The player's own line.
define player side line
  voice FT_Player_Name {side} {line}
