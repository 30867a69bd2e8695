// The help desk as the player sees it: sections on the left; beside them questions, one answer, or the conversation.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_field.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class LocalHelpDesk;

/// It lies over all screens, and works before there are any. The back key leads from an answer to its list, and from
/// there back to the game.
class HelpDeskPage : public Component {
    DESCRIBE(HelpDeskPage, Component, m_backdrop, m_sections, m_tabs, m_conversationTab, m_heading, m_questions,
             m_answer, m_answerText, m_conversation, m_messages, m_field, m_sendButton, m_note, OnBack, OnConversation,
             OnSend, OnTextChanged, OnWritingEnded, Close)
public:
    /// A section of the help. For the id "x" its texts have the keys HELP_SECTION_X, and HELP_QUESTION_X with
    /// HELP_ANSWER_X.
    struct Section {
        std::string id{};
        std::vector<std::string> questions{};
        MEMBERS(Section, id, questions)
    };

    static HelpDeskPage& Open(LocalHelpDesk& desk);

    /// Each of these shows the first list of questions when it is asked for something that doesn't exist or isn't
    /// offered.
    void ShowSection(const std::string& id);
    void ShowAnswer(const std::string& question);
    void ShowConversation(const std::string& prefill);
    /// Shows the messages again; called when the ticket has changed.
    void ShowMessages();

protected:
    void OnFrame() override;

private:
    void Build();
    void BlurScreen();
    void ShowBackdrop() { m_backdrop->Owner().SetActive(true); }
    void ShowPane(const SceneObject& pane, const SceneObject& tab, const std::string& headingKey);
    void OnBack() { ShowSection(m_sections[m_section].id); }
    void OnConversation() { ShowConversation(""); }
    void OnTextChanged();
    void OnWritingEnded();
    void OnSend();
    void Close();
    Routine ScrollToLastMessage();

    Ref<RawImage> m_backdrop;  // the blurred screen, as behind popups
    RouterSubscription m_screenBlurred;
    std::vector<Section> m_sections;
    Ref<SceneObject> m_tabs;  // one tab for each section is added here
    Ref<SceneObject> m_conversationTab;
    Ref<Label> m_heading;
    Ref<SceneObject> m_questions;
    Ref<SceneObject> m_answer;
    Ref<Label> m_answerText;
    Ref<SceneObject> m_conversation;
    Ref<ScrollView> m_messages;
    Ref<TextField> m_field;
    Ref<Button> m_sendButton;
    Ref<Label> m_note;  // says what becomes of a message

    Ref<LocalHelpDesk> m_desk;
    size_t m_section = 0;
};

}  // namespace gridlane
