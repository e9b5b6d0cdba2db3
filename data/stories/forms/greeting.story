// A hero who says one line and leaves.
use quiz

// The line's key is usually the name of the story. In a form, write `greeting H010 {story}` for it.
define greeting who line
  quizOpening
  enterAs greeter_speak {who} 0.5
  sayAs greeter_speak {who}_Name left {line} {...}
    ...
  fadeOut greeter_speak 0.1
  hide dialogue
