// What all families share. Their own files use this one.

// A picture that hangs from the top, behind everything.
define bg image id=bg
  Image {id} name=bg image={image} anchorPoint=0.5,1 refpt=0.5,1 fillsWidth=true {...}

// A bubble over a head, hidden until `on`: anger, habijabi, intAndQuesMask, love, music, questionMask, speechless,
// sweat, sweats, twoExclamationPoint. -1 mirrors it. A second one of a kind: `emoteAs anger2 anger 0.83`.
define emoteAs id kind x mirror=1 height=0.87
  Animation {id} resource={kind}_biaoqingfuhao visible=false zorder=4000 anchorPoint=0.5,0.5 refpt={x},{height} scaleX={mirror}
define emote kind x mirror=1 height=0.87
  emoteAs {kind} {kind} {x} {mirror} {height}
define on id
  updateNode {id} visible=true
  + play {id} loop=true
define off id
  updateNode {id} visible=false

// A picture in the middle, unseen until it is faded in.
define picture id image z
  Image {id} image={image} opacity=0 zorder={z} anchorPoint=0.5,0.5 refpt=0.5,0.5 {...}
// Another place that is laid over the first one.
define place id image z=50
  picture {id} {image} {z} fillsWidth=true {...}
// A plane of colour, hidden until `show`.
define plane id z opacity=
  ColorBackGround {id} zorder={z} opacity={opacity} touchEvents=bg

define open seconds=0.3
  fadeOut curtain {seconds}
define close seconds=0.3
  hide dialogue
  + fadeIn curtain {seconds}
define noSkip
  hide skipButton

// Lines. `say H004 right 2`; with another portrait or name: `sayAs H001b H001_Name left 2`; without a portrait:
// `voice H997_Name right 2`; the narrator: `tell 1`.
define sayAs portrait name side line
  speak dialogue location={side} name={name} speakings={portrait} content={line} {...}
define say who side line
  sayAs {who} {who}_Name {side} {line} {...}
define voice name side line
  speak dialogue location={side} name={name} content={line} {...}
define tell line
  speak dialogue location=center content={line} {...}

// Portraits that are on the stage.
define appear who seconds=0.3
  updateNode {who} opacity=0
  + fadeIn {who} {seconds}
define leave who seconds=0.3
  fadeOut {who} {seconds}
define turn who forward
  updateNode {who} forward={forward}

// The phone. Below `call` stand its messages: `from H008 5`, `reply H001 6`.
define ring who line
  show phoneDialogueTips modelId=Model_{who} text={line}
define call who
  speak phoneDialogue modelId=Model_{who} name={who}_Name {...}
define from who line
  message Left Model_{who} {who}_Name {line} {...}
define reply who line
  message Right Model_{who} {who}_Name {line} {...}

// A question, and the arms for its options.
define ask library count=4
  speak option option={library} optionNums={count} hideOption=false {...}
define picked option
  if getVar curOptionId = {option}
define orPicked option
  else if getVar curOptionId = {option}
