// One hero, one line.
use quiz

// The line's key is the story's name: `greeting H010 {story}` in a form, or the name itself.
define greeting who line
  quizOpening
  enterAs greeter_speak {who} 0.5
  sayAs greeter_speak {who}_Name left {line} {...}
    ...
  fadeOut greeter_speak 0.1
  hide dialogue
