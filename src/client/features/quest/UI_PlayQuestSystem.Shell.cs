/*
 * Quest panel whose list, target and indicator are updated by separate calls.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_PlayQuestSystem : UIBase
{
    public void Refresh() { }
    public void UpdateDisplayQuest() { }
    public void UpdateTargetQuest() { }
    public void OnAcceptQuest(QuestProcess step) { }
    public void ShowPlayQuestUIEvent(QuestProcess step) { }
    public void UpdateIndicator(bool show) { }
    public void ClickMainQuest() { }
    /// <summary>
    /// Gives -1, which is no valid list index; check before passing it to ClickQuestByListIndex.
    /// </summary>
    public int ClickAndGetActiveQuestListIndex() => -1;
    public void ClickQuestByListIndex(int index) { }
}
