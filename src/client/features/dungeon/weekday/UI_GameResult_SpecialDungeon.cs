/*
 * Shows how many waves a finished weekday dungeon run cleared and what it gave, then takes the
 * player out of it. SetResult has to come before WhenStarted, which reads the wave count from the
 * packet but the reward from UserDataStorage.SpecialDungeonInfo. The field button, the dungeon
 * button and the back button all end in Leave and differ only in the pages it registers.
 */
using Engine;
using PageType = UIPageBase.UIPageType;

/// <summary>The waves cleared in a weekday dungeon, and what they gave.</summary>
public sealed class UI_GameResult_SpecialDungeon : UIPopup, IHasDeadline, INotice
{
    private SC_WeekDayDungeonResult? m_resultPacket;

    public Label m_waveCount;
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public SceneObject m_txtGetZero;
    public Button m_btGotoField;
    public Button m_btGotoWeekDayDungeonUI;

    public void SetResult(SC_WeekDayDungeonResult packet) => m_resultPacket = packet;

    public void OnClick_GotoField() => Leave();

    public void OnClick_GotoWeekDayDungeonUI() => Leave(PageType.UIPage_Menu, PageType.UIPage_Arena, PageType.UIPage_SpecialDungeon);

    public void OnClick_GotoEquip() => SceneManager.CancelMatchingFirst(static () => SceneManager.instance.BackToLobby(PageType.UIPage_Equipment));

    public override bool OnDownBackButton()
    {
        OnClick_GotoWeekDayDungeonUI();
        return true;
    }

    protected override void WhenStarted()
    {
        var run = UserDataStorage.SpecialDungeonInfo;
        m_waveCount.Text = $"{m_resultPacket?.clearedWave ?? 0}";
        m_txtGetZero.Active = run.DungeonRewardCount == 0;
        m_ItemSlotHolder.Owner.Active = run.DungeonRewardCount != 0;
        // Without a reward the slot stays hidden, and its click handler, the notices and the
        // vibration are skipped.
        if (run.DungeonRewardCount == 0)
            return;
        if (run.GetRewardItem(0) is { } item)
        {
            // One icon stands for the whole reward, so the first item takes the count of the run.
            item.stack_count = run.DungeonRewardCount;
            m_ItemSlotHolder.UpdateView(item);
        }

        m_ItemSlotHolder.SetOnClick(UI_GameResult_Dungeon.rewardIcon_Click);
        GameApp.instance.UniqueNotificationManager.TryEnqueue(run.ItemList);
        UI_GameResult_Dungeon.Vibrate();
    }

    /// <param name="pages">Opened there.</param>
    private void Leave(params PageType[] pages)
    {
        // The button doubles as the mark of having left. Go clears it, so a second press does
        // nothing, while a Go that is never called leaves the buttons usable.
        if (m_btGotoField.Interactable)
            SceneManager.CancelMatchingFirst(Go);

        void Go()
        {
            m_btGotoField.Interactable = m_btGotoWeekDayDungeonUI.Interactable = false;
            SceneManager.instance.GotoPrevField_DungeonAbort();
            UIManager.instance.PageController.RegisteredPage.AddRange(pages);
        }
    }
}
