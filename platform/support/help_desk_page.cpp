/*
 * Shows the help texts and the player's conversation on top of the current screen. Open creates
 * the page from its template, ties it to the desk and builds the tabs, but picks no pane; one of
 * the Show methods has to follow. They all end up in ShowPane, which leaves one of three panes
 * visible. m_section remembers the list to which the back key returns from an answer. Messages
 * aren't kept here: they are read from the desk's ticket and sent through the desk.
 */
#include "platform/support/help_desk_page.h"

#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/screen_words.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/view/look.h"
#include "foundation/events/event_router.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"
#include "platform/support/local_help_desk.h"

namespace gridlane {

DESCRIBED(HelpDeskPage)

namespace {

SceneObject& AddEntry(const char* templateName, SceneObject& list, const std::string& text) {
    SceneObject& entry = Assets::Get<ObjectTemplate>(templateName)->Instantiate(&list);
    entry.FindDescendant("Text", Inactive::Include)->Find<Label>()->SetText(text);
    return entry;
}

void Empty(SceneObject& list) {
    for (SceneObject* entry : list.Children()) {
        // Hidden first, so that an old entry can't show beside the new ones even if its
        // destruction takes effect later.
        entry->SetActive(false);
        entry->Destroy();
    }
}

// Only spaces count as blank, and so does an empty text; a line break counts as writing.
bool IsBlank(const std::string& text) {
    return text.find_first_not_of(' ') == std::string::npos;
}

}  // namespace

HelpDeskPage& HelpDeskPage::Open(LocalHelpDesk& desk) {
    SceneObject& object = Assets::Get<ObjectTemplate>("HelpDeskPage")->Instantiate();
    object.KeepAcrossLoads();
    HelpDeskPage& page = *object.Find<HelpDeskPage>();
    page.m_desk = desk;
    // Build asks the desk whether it offers a conversation, so m_desk must be set by now.
    page.Build();
    page.BlurScreen();
    Input::ClaimKey(Key::Escape, &page);
    return page;
}

void HelpDeskPage::Build() {
    // The template's labels hold keys, which are replaced by their texts here. This comes before
    // the tabs are added: their texts are localised already and would be looked up a second time
    // as keys.
    for (const Ref<Label>& label : Owner().FindAllBelow<Label>(Inactive::Include)) {
        label->SetText(Localisation::Localise(label->Text()));
    }
    // Tabs are added in the order of m_sections, and ShowSection and ShowAnswer use the section's
    // index to pick the tab. The list must therefore have no other children in front of them.
    for (const Section& section : m_sections) {
        SceneObject& tab = AddEntry("HelpTab", *m_tabs, Localisation::Localise("HELP_SECTION_" + ToUpper(section.id)));
        tab.Find<Button>()->clicked.Add(this, [this, id = section.id] { ShowSection(id); });
    }
    m_conversationTab->SetActive(m_desk->OffersConversation());
}

void HelpDeskPage::BlurScreen() {
    Ref<IScreenManager> screens = Game::Exists() ? Game::Find<IScreenManager>() : nullptr;
    if (!screens) {
        return;
    }
    m_backdrop->SetTexture(screens->GetRenderTexture());
    if (screens->IsPopupOpen()) {
        ShowBackdrop();  // the popup has had the picture taken
        return;
    }
    // Subscribes before it asks for the picture, so that the event isn't missed if it is raised at
    // once.
    m_screenBlurred =
        EventRouter::Global().Subscribe(this, {UIEventCode::ScreenShotBlur_Captured}, &HelpDeskPage::ShowBackdrop);
    Route(UIEventCode::ScreenShotBlur_SetType, BlurType::BlurTopBar);
}

void HelpDeskPage::OnFrame() {
    if (Input::WentDown(Key::Escape, this)) {
        m_answer->IsActiveSelf() ? OnBack() : Close();
    }
}

void HelpDeskPage::Close() {
    Owner().SetActive(false);
    Owner().Destroy();
    m_desk->Closed.Raise();
}

// Compares by identity: `pane` must be one of the three panes and `tab` one of the tabs, or
// nothing is shown or marked as chosen. Each tab needs a child named "Chosen".
void HelpDeskPage::ShowPane(const SceneObject& pane, const SceneObject& tab, const std::string& headingKey) {
    for (const Ref<SceneObject>& any : {m_questions, m_answer, m_conversation}) {
        any->SetActive(any == &pane);
    }
    std::vector<SceneObject*> tabs = m_tabs->Children();
    tabs.push_back(m_conversationTab.Get());
    for (SceneObject* any : tabs) {
        any->FindChild("Chosen")->SetActive(any == &tab);
    }
    m_heading->SetText(Localisation::Localise(headingKey));
}

// ---- Questions and answers

void HelpDeskPage::ShowSection(const std::string& id) {
    auto section = std::ranges::find(m_sections, id, &Section::id);
    // An unknown id, such as the "" that the other Show methods pass, leads to the first section.
    // There must be at least one, as it is used right below.
    m_section = section == m_sections.end() ? 0 : static_cast<size_t>(section - m_sections.begin());
    Empty(*m_questions);
    for (const std::string& question : m_sections[m_section].questions) {
        SceneObject& entry =
            AddEntry("HelpQuestion", *m_questions, Localisation::Localise("HELP_QUESTION_" + ToUpper(question)));
        entry.Find<Button>()->clicked.Add(this, [this, question] { ShowAnswer(question); });
    }
    ShowPane(*m_questions, *m_tabs->Children()[m_section], "HELP_SECTION_" + ToUpper(m_sections[m_section].id));
}

void HelpDeskPage::ShowAnswer(const std::string& question) {
    auto section = std::ranges::find_if(
        m_sections, [&](const Section& any) { return std::ranges::count(any.questions, question) > 0; });
    if (section == m_sections.end()) {
        ShowSection("");
        return;
    }
    // Remembered even when the answer was opened directly, so that OnBack leads to the list that
    // holds this question.
    m_section = static_cast<size_t>(section - m_sections.begin());
    m_answerText->SetText(Localisation::Localise("HELP_ANSWER_" + ToUpper(question)));
    ShowPane(*m_answer, *m_tabs->Children()[m_section], "HELP_QUESTION_" + ToUpper(question));
}

// ---- The conversation

void HelpDeskPage::ShowConversation(const std::string& prefill) {
    if (!m_desk->OffersConversation()) {
        ShowSection("");
        return;
    }
    ShowPane(*m_conversation, *m_conversationTab, "HELP_CONVERSATION");
    // Without a prefill the field keeps its text, so a draft survives a visit to another tab.
    if (!prefill.empty()) {
        m_field->SetText(prefill);
    }
    OnTextChanged();
    ShowMessages();
    m_field->Activate();
}

void HelpDeskPage::ShowMessages() {
    SceneObject& list = m_messages->Content()->Owner();
    Empty(list);
    // The greeting isn't part of the ticket; it is put in front each time the list is built again.
    AddEntry("HelpDeskMessage", list, Localisation::Localise("HELP_GREETING"));
    for (const LocalHelpDesk::Message& message : m_desk->ReadTicket().messages) {
        AddEntry(message.isAnswer ? "HelpDeskMessage" : "HelpPlayerMessage", list, message.text);
    }
    if (IsActiveAndEnabled()) {
        StartRoutine(ScrollToLastMessage());
    }
}

Routine HelpDeskPage::ScrollToLastMessage() {
    AWAIT(EndOfFrame);  // by then the list has its new length
    // A list that fits its viewport stays as it is; only a longer one is moved to its end.
    if (m_messages->Content()->GetRect().size.y > m_messages->Viewport().GetRect().size.y) {
        m_messages->SetVerticalPosition(0);
    }
}

void HelpDeskPage::OnTextChanged() {
    m_sendButton->SetInteractable(!IsBlank(m_field->Text()));
}

/// The back key first ends the writing. If nothing has been written, it leaves at once.
void HelpDeskPage::OnWritingEnded() {
    if (Input::IsHeld(Key::Escape) && IsBlank(m_field->Text())) {
        Close();
    }
}

void HelpDeskPage::OnSend() {
    m_field->Activate();  // Enter and the button have taken the keyboard from it
    // Checked here too, because Enter doesn't depend on the button that OnTextChanged disables.
    if (IsBlank(m_field->Text())) {
        return;
    }
    bool isStored = m_desk->Send(m_field->Text());
    m_note->SetText(Localisation::Localise(isStored ? "HELP_MESSAGE_STORED" : "HELP_MESSAGE_NOT_STORED"));
    m_note->SetColor(isStored ? Look::kGood : Look::kBad);
    if (isStored) {
        // The field is cleared only once the message is stored; after a failure the text stays and
        // can be sent again.
        m_field->SetText("");
        ShowMessages();
    }
}

}  // namespace gridlane
