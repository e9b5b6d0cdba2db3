// The main chapters and the newbie line.
use stage

// `enter H001 0.25`, `enter H008 0.75 -1 z=76`; a second portrait of a hero: `enterAs H001b H001 0.5`.
define enterAs id who x forward=1 z=75 row=0.1
  addPortrait dialogue id={id} modelId=Model_{who} forward={forward} scale=0.7 zorder={z} refpt={x},{row} y=80 {...}
define enter who x forward=1 z=75 row=0.1
  enterAs {who} {who} {x} {forward} {z} {row} {...}
define move who x seconds=0.3 row=0.1
  moveTo {who} {seconds} refpt={x},{row} y=80 {...}

// The black-out: declared by `blackPlane`, shown by `black`, ended by `light`.
define blackPlane z=100
  plane colorBg {z}
define black
  show colorBg bgColor=#000000 {...}
define light
  hide colorBg

define theme
  playMus Mus_Olvessa_Theme
define changeMap
  ChangeMapAnim changeMapAnim anchorPoint=0.5,0.5 refpt=0.5,0.5
