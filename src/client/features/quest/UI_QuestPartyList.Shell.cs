/*
 * Panel with quest, squad and party tabs, which also hands out the quest list and the daily
 * dungeon's wave view; either may be null, so callers must check.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_QuestPartyList : UIBase
{
    public void UpdateGenocideDungeonInfo() { }

    public enum TabType
    {
        Quest = 0,
        Squad = 1,
        Party = 2,
    }

    public void Show(bool force) { }

    public void SelectTab(TabType tab) { }

    public void UpdateFieldBossOpenState() { }

    public void UpdateFieldBossRewardGrade() { }

    public void Hide() { }

    public UI_PlayQuestSystem? UIPlayQuestSystem => null;

    public UIBase? UIDailyDungeonWave => null;

    public void ShowQuestEvent() { }

    public void SetScore(long score) { }
}
