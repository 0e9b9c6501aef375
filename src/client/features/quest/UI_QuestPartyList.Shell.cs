using Engine;

[PlainTemplate(false)]
public partial class UI_QuestPartyList : UIBase
{
    public enum TabType
    {
        Squad = 1,
        Party = 2,
    }

    public void Show(bool force) { }

    public void SelectTab(TabType tab) { }
}
