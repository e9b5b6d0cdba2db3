// Forms for stories of all kinds; only guides have their own. The other files of this folder build on them.

// The backdrop: a picture behind everything, whose upper edge is that of the screen.
define bg image id=bg
  Image {id} name=bg image={image} anchorPoint=0.5,1 refpt=0.5,1 fillsWidth=true {...}

// A bubble that shows a feeling over somebody's head. It stays hidden until `on anger`, and `off anger` hides it again.
// `x` and `height` are shares of the screen, and -1 for `mirror` mirrors the bubble. The kinds are anger, habijabi,
// intAndQuesMask, love, music, questionMask, speechless, sweat, sweats and twoExclamationPoint. For two bubbles of a
// kind, give the second an id of its own: `emoteAs anger2 anger 0.83`.
define emoteAs id kind x mirror=1 height=0.87
  Animation {id} resource={kind}_biaoqingfuhao visible=false zorder=4000 anchorPoint=0.5,0.5 refpt={x},{height} scaleX={mirror}
define emote kind x mirror=1 height=0.87
  emoteAs {kind} {kind} {x} {mirror} {height}
define on id
  updateNode {id} visible=true
  + play {id} loop=true
define off id
  updateNode {id} visible=false

// A picture in the middle of the screen. It can't be seen until `fadeIn` shows it.
define picture id image z
  Image {id} image={image} opacity=0 zorder={z} anchorPoint=0.5,0.5 refpt=0.5,0.5 {...}
// Another backdrop, which `fadeIn` lays over the first one.
define place id image z=50
  picture {id} {image} {z} fillsWidth=true {...}
// A layer of one colour over the whole screen. It is hidden until `show`.
define plane id z opacity=
  ColorBackGround {id} zorder={z} opacity={opacity} touchEvents=bg

// The curtain covers the screen when a story begins. `open` shows the stage, `close` covers it again.
define open seconds=0.3
  fadeOut curtain {seconds}
define close seconds=0.3
  hide dialogue
  + fadeIn curtain {seconds}
define noSkip
  hide skipButton

// What somebody says.
// `say H004 right 2`               with the hero's own portrait and name
// `sayAs H001b H001_Name left 2`   with another portrait or name
// `voice H997_Name right 2`        without a portrait
// `tell 1`                         the narrator speaks
define sayAs portrait name side line
  speak dialogue location={side} name={name} speakings={portrait} content={line} {...}
define say who side line
  sayAs {who} {who}_Name {side} {line} {...}
define voice name side line
  speak dialogue location={side} name={name} content={line} {...}
define tell line
  speak dialogue location=center content={line} {...}

// Portraits that `enter` has put onto the stage: they fade in, fade out, or turn to the other side.
define appear who seconds=0.3
  updateNode {who} opacity=0
  + fadeIn {who} {seconds}
define leave who seconds=0.3
  fadeOut {who} {seconds}
define turn who forward
  updateNode {who} forward={forward}

// The phone. `ring` announces a message, and `call` opens the chat. Its messages stand below `call`: `from H008 5` is
// one from somebody else, `reply H001 6` an answer.
define ring who line
  show phoneDialogueTips modelId=Model_{who} text={line}
define call who
  speak phoneDialogue modelId=Model_{who} name={who}_Name {...}
define from who line
  message Left Model_{who} {who}_Name {line} {...}
define reply who line
  message Right Model_{who} {who}_Name {line} {...}

// A question. `picked` and `orPicked` have below them what follows each answer.
define ask library count=4
  speak option option={library} optionNums={count} hideOption=false {...}
define picked option
  if getVar curOptionId = {option}
define orPicked option
  else if getVar curOptionId = {option}
