// A scholar asks five questions, each with a time to answer.
#include "engine/draw/Theme.h"
#include "engine/scene/Clock.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/minigames/adventures/MiniGameTables.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr int questions = 5, stopQuiz = 1887;
const Theme::Names quizNames{{"adventure_10", "Raised"}, {"adventure_11", "Raised_Chosen"}};

// A question is either running, being marked, or the last one is done. IsOver runs the clock only
// in the first state; Mark stops it and sets a timer for AskNext, which starts the next question
// or sets m_isDone.
class FAQSysUI : public TimedMiniGame {
 public:
  FAQSysUI(const Text& path, EventCall callBack)
      : TimedMiniGame(path, callBack, MiniGameEventType::AnswerBtn, stopQuiz),
        m_answers(m_root->Find("AnswerList")->Children()),
        m_results(m_root->Find("AnswerResultList")->Children()) {
    for (int i = 0; i < m_answers.Count(); ++i) {
      VNCommonFunc::AddBtnMsg(m_answers[i], {this, [=, this] { Choose(i); }});
    }
  }

  void Enter(int, GameData) override {
    auto table = VNLocalDataManager::GetLocalDataMap<FAQGameDataMap>();
    // Fewer rows than questions can't fill a game. It then counts as done, and the first update
    // sends a score of 0.
    if (table && table->Count() >= questions) {
      m_ids = PubMethod::GetCertainNumFromRange(questions, table->FirstId(), table->LastId());
      AskNext();
    } else {
      m_isDone = true;  // nothing to ask
    }
  }

 protected:
  bool IsOver() override {
    if (m_isDone) return true;
    // The clock stands still while the marks are shown, so a question can't run out twice.
    if (m_isMarking) return false;
    m_timer -= Clock::Delta();
    m_root->FindComponent<Sprite>("Sprite_Timer")
        ->SetFill(static_cast<float>(std::max(m_timer / m_question->subTime, 0.)));
    // Answers are numbered from 0, so -1 matches no box and time running out is marked as a wrong
    // answer.
    if (m_timer <= 0) Mark(-1);
    return false;
  }
  int Score() const override { return m_right; }

 private:
  void AskNext() {
    // Mark calls this through a timer, and the screen may be gone by then.
    if (!m_root) return;
    m_isMarking = false;
    // Tested here and not in Mark, so the marks of the fifth question are also seen for their
    // second before the game ends.
    if (m_asked == questions) {
      m_isDone = true;
      return;
    }
    // From here on m_asked is the number of the current question counted from 1, and its result
    // stands at m_asked - 1.
    m_question = VNLocalDataManager::GetLocalDataMap<FAQGameDataMap>()->GetDataById(m_ids[m_asked++]);
    m_timer = m_question->subTime;
    Widgets::SetText(m_root, "QuestionTitle", PubMethod::ConvertNumToChinese(m_asked));
    auto texts = m_question->quesAndAnswerList;
    Widgets::SetText(m_root, "Question_Label", texts[0]);
    for (int i = 0; i < m_answers.Count(); ++i) {
      // Mark switched the answers off for the pause.
      m_answers[i]->Get<BoxCollider2D>()->SetEnabled(true);
      // The question is text 0, so answer i is text i + 1. With a question and three answers, a
      // fourth box (i = 3) asks for text 4 of 4 and stays blank.
      Widgets::SetText(m_answers[i], "AnswerLabel", i + 1 < texts.Count() ? texts[i + 1] : "");
      m_answers[i]->FindComponent<Sprite>("Background")->SetSpriteName("adventure_10");
      ShowMarks(m_answers[i], false, false);
    }
  }

  void Choose(int answer) {
    if (m_isMarking || m_isDone) return;
    m_answers[answer]->FindComponent<Sprite>("Background")->SetSpriteName("adventure_11");
    Mark(answer);
  }

  static void ShowMarks(const Ref<GameObject>& of, bool right, bool wrong) {
    of->Find("AnswerRight_Sprite")->SetActive(right);
    of->Find("AnswerFalse_Sprite")->SetActive(wrong);
  }

  // Called by Choose with the box touched, or by IsOver with -1. Every answer gets its mark, not
  // just the chosen one, so the player also sees which was right.
  void Mark(int answer) {
    constexpr float pause = 1;
    m_isMarking = true;
    for (int i = 0; i < m_answers.Count(); ++i) {
      m_answers[i]->Get<BoxCollider2D>()->SetEnabled(false);
      ShowMarks(m_answers[i], i == m_question->rightAnswerID, i != m_question->rightAnswerID);
    }
    bool isRight = answer == m_question->rightAnswerID;
    m_right += isRight;
    // One result slot per question: the first question has m_asked at 1 and uses slot 0. The list
    // needs at least as many slots as there are questions.
    auto result = m_results[m_asked - 1];
    ShowMarks(result, isRight, !isRight);
    if (isRight) PubMethod::GetInstanceGObyPath("MiniGamesSys/FXU_FAQ01_Effect", result->Find("SpriteBg"));
    TimerHelper::SetTimer({this, &FAQSysUI::AskNext}, pause);
  }

  List<Ref<GameObject>> m_answers, m_results;
  List<int> m_ids;
  Ref<FAQGameData> m_question;
  int m_asked = 0, m_right = 0;
  double m_timer = 0;
  bool m_isMarking = false, m_isDone = false;
};

const MiniGameView quizView(MiniGamesType::FAQ, "MiniGamesSys/FAQGame", &MakeMiniGame<FAQSysUI>);

}  // namespace
