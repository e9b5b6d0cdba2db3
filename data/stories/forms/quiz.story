// Forms for quizzes and birthdays.
use side

define quizOpening
  plane colorBg 1 0.5
  show colorBg
  noSkip
  open 0.5

// The simple box: `plain H029 1` shows the speaker's head and name, `note 2` neither.
define plain who line
  speak simpleDialogue modelId=Model_{who} name={who}_Name content={line} {...}
define note line
  speak simpleDialogue content={line} {...}
define prize reward
  show reward reward={reward}
