// How the fighters' own stories are staged.
use side

// What lies over and under the portraits.
define planes cover=3000
  Mask mask
  coverPlane {cover}
  dimPlane
define wideCaption
  caption size=600,0

define openDim
  show colorBg
  open
define openBlack seconds=0.3
  show colorBg2 bgColor=#000000
  open {seconds}
define dimAfterBlack
  show colorBg
  hide colorBg2
define openAside seconds=0.3
  openBlack {seconds}
  play aside
  sleep 0.7
  dimAfterBlack
define typed line
  type {line}
    ...
  sleep 0.7
define closeDim seconds=0.3
  close {seconds}
  hide colorBg

// Ways onto the stage: with a line that joins it by `+`; before a line; sliding in while another makes room; fading in
// while another makes room; in another's place.
define comeWith who x z=1001
  enter {who} {x} {z}
  + updateNode {who} opacity=0
  + fadeIn {who} 0.3
define unseen who x z=1001
  enter {who} {x} {z}
  updateNode {who} opacity=0
define come who x z=1001
  unseen {who} {x} {z}
  fadeIn {who} 0.3
define slideIn who from x other otherX
  come {who} {from}
  move {other} {otherX}
  + move {who} {x}
define comeBeside who x other otherX z=1001
  unseen {who} {x} {z}
  fadeIn {who} 0.3
  + move {other} {otherX}
define replace other who x
  unseen {who} {x}
  leave {other}
  fadeIn {who} 0.3
define hop who x height=0.15
  moveTo {who} 0.1 refpt={x},{height} y=80
  move {who} {x} 0.1

// A bubble beside a line: `+ feel anger`, and `off anger` after it.
define feel id
  sequence
    updateNode {id} visible=true
    play {id} loop=true
define feelOnce id
  sequence
    updateNode {id} visible=true
    play {id} loop=false
    off {id}

define phoneRings who name
  hide dialogue
  vibrate 0.4
  + show phoneDialogueTips modelId=Model_{who} text={name}
