/*
 * Lists the rewards for played time in slots, refreshes the minutes on a timer, and claims rewards
 * when a slot is clicked. UI_Access fills the slots from AccessManager when it is shown and at
 * each onUpdateData; UI_AccessSlot asks the same manager whether its row is paid or due. A click
 * on a due slot starts ClaimNext, which sends one request, waits for its answer and then calls
 * itself for the next row. The rewards gathered on the way are shown together in one popup at the
 * end.
 */
using Brask.DataTypes;
using Engine;

/// <summary>The rewards for the time played today. A click takes all that are due up to the clicked one.</summary>
[PlainTemplate(false)]
public sealed class UI_Access : UIBase
{
    /// <summary>
    /// The wait between two refreshes of the minutes; each UpdateTime starts it anew, also one that
    /// came from new data.
    /// </summary>
    private const float m_interval = 10;

    private readonly TickTimer m_waitTick = new();

    public Image m_PackageIcon;
    public Label m_TimeText;
    /// <summary>
    /// Filled by position: slot 0 shows the first row of GetItemDatas, and slots without a row are
    /// hidden.
    /// </summary>
    public UI_AccessSlot[] m_Slots = [];

    private static AccessManager Manager => AccessManager.instance;

    public void OnUpdateView()
    {
        m_PackageIcon.ShowIf(Manager.IsPackageType());
        // The names run parallel to GetBonusItemDatas and are paired with it by position, so both
        // must keep the same order. A slot gets the bonuses whose rewardTime equals its own, one
        // name to a line.
        var names = Manager.GetBonusItemNames();
        foreach (var (place, slot) in m_Slots.Index())
        {
            var row = Manager.GetItemDatas().ElementAtOrDefault(place);
            slot.ShowIf(row is not null);
            if (row is not null)
                slot.UpdateView(row, string.Join('\n', Manager.GetBonusItemDatas().Zip(names).Where(bonus => bonus.First.rewardTime == row.rewardTime).Select(static bonus => bonus.Second)));
        }
        // Must follow the loop, since a slot without its row skips UpdateTime.
        UpdateTime();
    }

    public void UpdateTime()
    {
        m_waitTick.SetTimer(m_interval);
        m_TimeText.Text = TextEnum.UI_ACCESS_MIN_FORMAT.Text(Manager.CurrentTime());
        foreach (var slot in m_Slots)
            slot.UpdateTime();
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(Manager.onUpdateData, OnUpdateView);
        OnUpdateView();
    }

    protected override void EachFrame()
    {
        if (m_waitTick.Tick())
            UpdateTime();
    }
}

/// <summary>A reward for the time played.</summary>
public sealed class UI_AccessSlot : BComponent
{
    private static readonly Color Coming = new(1, 1, 1), Due = new(1, 251 / 255f, 143 / 255f), Paid = new(171 / 255f, 171 / 255f, 171 / 255f);

    /// <summary>
    /// Null until the first UpdateView; till then UpdateTime does nothing and a click only shows
    /// the item.
    /// </summary>
    private PlayingTimeRewardItemData? rewardItemData;

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public SceneObject m_GetTag, m_NowTag, m_AdditionalTag, m_effect, m_bonusTextBox;
    public Label m_timeText, m_bonusText;

    /// <summary>It was clicked, and shows its effect when it is paid.</summary>
    public bool IsClick { get; private set; }

    private static AccessManager Manager => AccessManager.instance;

    public void UpdateView(PlayingTimeRewardItemData data, string bonusName)
    {
        rewardItemData = data;
        m_ItemSlotHolder.UpdateView(RewardItem.CreateRewardItem(data.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value), createImmediate: true, null);
        m_timeText.Text = TextEnum.UI_ACCESS_MIN_FORMAT.Text(data.rewardTime);
        m_AdditionalTag.Active = data.labelActive == 1;
        m_bonusTextBox.Active = bonusName.Length > 0;
        m_bonusText.Text = $"+{bonusName}";
    }

    public void UpdateTime()
    {
        if (rewardItemData is not { } row)
            return;

        // Paid is tested before due for the colour, so a paid reward is grey whatever IsDue says.
        var (isPaid, isDue) = (Manager.IsPaid(row), Manager.IsDue(row));
        (m_GetTag.Active, m_NowTag.Active) = (isPaid, isDue);
        m_timeText.Color = isPaid ? Paid : isDue ? Due : Coming;
        // The flag is cleared along with showing the effect, so one click gives one effect. When a
        // click pays several rewards, only the clicked slot has the flag.
        if (!isPaid || !IsClick)
            return;

        (m_effect.Active, IsClick) = (true, false);
    }

    public void OnClickNow() => OnClickSlot(m_ItemSlotHolder.ItemData);

    protected override void WhenEnabled() => m_ItemSlotHolder.AddOnClick(OnClickSlot);

    protected override void WhenDisabled()
    {
        // Pairs with AddOnClick in WhenEnabled; without it the handler would stay attached while
        // the slot is hidden.
        m_ItemSlotHolder.RemoveOnClick(OnClickSlot);
        m_effect.Active = false;
    }

    private void OnClickSlot(ItemClient? item)
    {
        if (rewardItemData is not { } row || !Manager.IsDue(row))
        {
            UI_RewardPopupUtility.ShowPopup(item, 0, true, null);
            return;
        }

        LatePresses.TakeAsOne();
        IsClick = true;
        ClaimNext(row, []);
    }

    /// <summary>Asks for one after the other, and shows in the end what was paid.</summary>
    private static void ClaimNext(PlayingTimeRewardItemData last, List<RewardInformation> paid)
    {
        // With rows of 10, 30 and 60 minutes due, a click on 60 claims all three in list order, a
        // click on 30 only the first two. The chain ends because a paid row is no longer due;
        // IsDue must have changed before the answer's callback runs, or the same row would be
        // asked for again.
        var next = Manager.GetItemDatas().Find(row => row.rewardTime <= last.rewardTime && Manager.IsDue(row));
        if (next is null || CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
        {
            ShowRewards(paid);
            return;
        }

        // Set before sending, so that the answer finds it. It is a single callback which each step
        // replaces.
        PacketFlow.OnPlayingTimeRewarded = result =>
        {
            if (result != E_RESULT.SUCCESSED)
            {
                // A refusal ends the chain, but what was paid before it is still shown.
                ShowRewards(paid);
                return;
            }

            paid.Add(next.RewardInfo);
            // Bonuses of the same time get no request of their own; they are only added to the
            // list for the popup.
            paid.AddRange(Manager.GetBonusItemDatas().Where(bonus => bonus.rewardTime == next.rewardTime).Select(static bonus => bonus.RewardInfo));
            ClaimNext(last, paid);
        };
        // The table counts in minutes and the packet takes sixty times that: 30 becomes 1800.
        PacketFlow.Send_CS_RewardCharacterPlayingTime(character.CharacterNumber, next.Index, next.rewardTime * 60);
    }

    private static void ShowRewards(List<RewardInformation> paid)
    {
        if (paid.Count == 0)
            return;

        var popup = UIManager.instance.GetOrNew<UI_RewardsPopup>();
        popup.Open();
        popup.UpdateView(paid, "", TextEnum.UI_ACCESSSLOT_CONNECT_REWARD.Text(), "", 0);
    }
}
