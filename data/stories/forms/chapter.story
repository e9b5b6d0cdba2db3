// Forms for the stories of the campaign's chapters, and for those that a newcomer sees in the first battles.
use stage

// Puts somebody's portrait onto the stage: `enter H001 0.25`, or turned round and in front of others `enter H008 0.75
// -1 z=76`. For a second portrait of the same hero, give it an id of its own: `enterAs H001b H001 0.5`.
define enterAs id who x forward=1 z=75 row=0.1
  addPortrait dialogue id={id} modelId=Model_{who} forward={forward} scale=0.7 zorder={z} refpt={x},{row} y=80 {...}
define enter who x forward=1 z=75 row=0.1
  enterAs {who} {who} {x} {forward} {z} {row} {...}
define move who x seconds=0.3 row=0.1
  moveTo {who} {seconds} refpt={x},{row} y=80 {...}

// A black screen behind the words. A story declares it by `blackPlane`; `black` shows it, and `light` hides it again.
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
