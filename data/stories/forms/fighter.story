// Forms for the stories in which fighters tell of themselves.
use side

// The layers over and under the portraits.
define planes cover=3000
  Mask mask
  coverPlane {cover}
  dimPlane
define wideCaption
  caption size=600,0

// Ways to begin: with a darkened screen, with a black one, or with the aside on a black one.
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

// Ways onto the stage.
// `comeWith` fades somebody in while they begin to speak: the line follows with `+`.
define comeWith who x z=1001
  enter {who} {x} {z}
  + updateNode {who} opacity=0
  + fadeIn {who} 0.3
// Puts somebody onto the stage who can't be seen yet.
define unseen who x z=1001
  enter {who} {x} {z}
  updateNode {who} opacity=0
// Fades somebody in before they speak.
define come who x z=1001
  unseen {who} {x} {z}
  fadeIn {who} 0.3
// Somebody slides in while another makes room.
define slideIn who from x other otherX
  come {who} {from}
  move {other} {otherX}
  + move {who} {x}
// Somebody fades in while another makes room.
define comeBeside who x other otherX z=1001
  unseen {who} {x} {z}
  fadeIn {who} 0.3
  + move {other} {otherX}
// Somebody takes the place of another, who leaves.
define replace other who x
  unseen {who} {x}
  leave {other}
  fadeIn {who} 0.3
// Somebody jumps up for a moment.
define hop who x height=0.15
  moveTo {who} 0.1 refpt={x},{height} y=80
  move {who} {x} 0.1

// Shows a bubble while somebody speaks: `+ feel anger` beside the line, and `off anger` after it.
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
