/*
 * Shows the hot-time item with the strength and the remaining time of its two buffs on the player.
 * A timer calls UpdateView each second, which asks the table for the item and looks its buffs up
 * afresh among the player's states, so a buff that starts or runs out shows without any notice.
 */
using Engine;

/// <summary>What the hot-time item adds to daily and repeatable quests, and how long it still does.</summary>
public sealed class UI_HotTimeItemInfo_Popup : UIPopup
{
    public Label m_Title, m_BonusTime, m_Description, m_DesGold, m_DesExp, m_HotTimeExp, m_HotTimeGold;
    public SceneObject m_Disabled;
    public UI_ItemSlotHolder m_ItemSlotHolder;

    public static void Show()
    {
        if (UIManager.instance.Exists())
            UIManager.instance.GetOrNewAsync<UI_HotTimeItemInfo_Popup>();
    }

    public override void OnAwake() => m_ItemSlotHolder.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));

    protected override void WhenStarted() => Every(0, 1, UpdateView);

    /// <summary>
    /// The work value counts hundredths of a percent: 1250 becomes +12.5%, and 2000 becomes +20%
    /// without decimals.
    /// </summary>
    private static string BonusOf(StateController.StateInfo? state) => state is null ? "" : $"+{state.StateData.GetWorkValue(1) * 0.01m:0.##}%";

    /// <summary>
    /// Below one day the time is shown as a clock, 5400 seconds as 01:30:00. From one day on only
    /// whole days are shown, so a day and 23 hours reads as 1.
    /// </summary>
    private static string TextOf(TimeSpan left) => left.TotalDays < 1
        ? $"{TextEnum.UI_HOTTIME_ITEM_DESC6.Text()} <color=#fff559>{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}</color>"
        : $"{TextEnum.UI_HOTTIME_ITEM_DESC6.Text()} <color=#fff559>{left.Days}{TextEnum.UI_HOTTIME_ITEM_DESC7.Text()}</color>";

    private void UpdateView()
    {
        var index = FieldDisplayDataTable.instance.GetHotTimeItemIndex();
        // Zero means there is no such item; the texts then stay as they were.
        if (index == 0)
            return;

        var item = RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, index, 1, CharacterManager.instance.SelectedCharacterIndex.Value, isUnique: false);
        // The slot is filled only while it is empty, so the timer does not redraw it each second.
        if (m_ItemSlotHolder.ItemData is null)
            m_ItemSlotHolder.UpdateView(item);
        m_Title.Text = item?.item_name ?? "";
        m_DesGold.Text = TextEnum.UI_HOTTIME_ITEM_DESC4.Text();
        m_DesExp.Text = TextEnum.UI_HOTTIME_ITEM_DESC5.Text();
        m_Description.Text = string.Join('\n', TextEnum.UI_HotTimeInfo_Popup_10000089.Text(), TextEnum.UI_HotTimeInfo_Popup_10000090.Text(), TextEnum.UI_HOTTIME_ITEM_DESC1.Text());

        // The buff for gold follows the one for experience.
        var (exp, gold) = (FindBuff(index), FindBuff(index + 1));
        (m_HotTimeExp.Text, m_HotTimeGold.Text) = (BonusOf(exp), BonusOf(gold));
        // The time is that of the experience buff; with the gold buff alone no time is shown, yet
        // the popup does not count as disabled.
        m_BonusTime.ShowIf(exp is not null);
        if (exp is not null)
            m_BonusTime.Text = TextOf(TimeSpan.FromSeconds(exp.RemainTime_s));
        m_Disabled.Active = exp is null && gold is null;
    }

    /// <summary>
    /// The item's index doubles as the state index of its first buff. A state whose time has run
    /// out does not count, and without a player the result is null.
    /// </summary>
    private static StateController.StateInfo? FindBuff(int state) => CharacterManager.instance.Player is var player && player.Exists()
        ? player.Controllers?.StateController?.StateInfoList.FirstOrDefault(held => held.StateData.Index == state && held.RemainTime_s > 0)
        : null;
}
