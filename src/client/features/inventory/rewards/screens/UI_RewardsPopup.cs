/*
 * Presents rewards under a title until a tap, the back button or a timer closes the popup. The
 * UpdateView overloads for packages and reward information convert their input and end in the one
 * for RewardItem, which fills the widgets and starts the timer. EachFrame watches the mouse, and
 * holds the closing back while a UI_RewardsItem row is still playing its effect.
 */
using Engine;
using static SystemDefine.SpecialSpriteNames;

/// <summary>A titled list of rewards that a click anywhere closes.</summary>
public sealed class UI_RewardsPopup : UIPopupTweenSeq, INotice, IClosesByTap
{
    private bool m_wasPressed;

    public Image m_ImageIcon;
    public Label m_DescriptionText, m_TitleText;
    [Rows(typeof(UI_RewardsItem))] public UI_ScrollViewTemplate m_scrollView;

    private static int CharacterIndex => CharacterManager.instance.SelectedCharacterIndex.Value;

    public override void Open()
    {
        // A press left over from an earlier showing would let the next release close the popup by
        // itself.
        m_wasPressed = false;
        PrepareInstantReopen();
        base.Open();
        UIManager.instance.ProcessTopUI(uiFrame);
    }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }

    public void UpdateView(IEnumerable<RewardPackageDataBlock.Handle> package, string message, string title, string iconName, float playTime) =>
        UpdateView(package.Select(static row => row.RewardInfoInfiltration), message, title, iconName, playTime);

    /// <summary>
    /// OfType drops each null that CreateRewardItem gives, so the list can be shorter than the
    /// input.
    /// </summary>
    public void UpdateView(IEnumerable<RewardInformation> rewards, string message, string title, string iconName, float playTime) =>
        UpdateView(rewards.Select(static info => RewardItem.CreateRewardItem(info, CharacterIndex)).OfType<RewardItem>(), message, title, iconName, playTime);

    /// <param name="iconName">Empty for a box.</param>
    /// <param name="playTime">Seconds until it closes by itself; 0 for never.</param>
    public void UpdateView(IEnumerable<RewardItem> rewards, string message, string title, string iconName, float playTime)
    {
        (m_DescriptionText.Text, m_TitleText.Text) = (message, title);
        ItemLooks.SetSprite(m_ImageIcon, iconName.Length > 0 ? iconName : RewardIconPackage);
        m_scrollView.SetData(rewards);
        foreach (var row in m_scrollView.GetItems<UI_RewardsItem>())
            row!.IsShowEffect = true;

        // The timer of an earlier UpdateView would close the new content too soon. The new timer
        // runs on unscaled time, so a playTime of 3 means three real seconds even while the game's
        // time is slowed or stopped.
        Tweens.StopTagged(this);
        if (playTime > 0)
            Tweens.Call(playTime, Close).Timed(TweenClock.Unscaled).Tagged(this);
    }

    // Only a press that began while it was open counts, not the one that opened it.
    protected override void EachFrame()
    {
        m_wasPressed |= Input.Pressed(MouseButtons.Left);
        // A release during an effect is ignored, but m_wasPressed stays set, so the next release
        // after the effects closes the popup.
        if (m_wasPressed && Input.Released(MouseButtons.Left) && !m_scrollView.GetItems<UI_RewardsItem>().Any(static row => row!.IsEffectPlaying))
            uiFrame.LeaveByTap();
    }

    protected override void WhenDestroyed()
    {
        // The pending call holds this popup's Close, so it has to be stopped before the object is
        // gone.
        Tweens.StopTagged(this);
        base.WhenDestroyed();
    }
}

/// <summary>A reward in a <see cref="UI_RewardsPopup"/>; it appears with an effect, once.</summary>
public sealed class UI_RewardsItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_RewardSlotHolder;
    public UIEffectLoader m_EffectLoader;

    /// <summary>
    /// True means that the effect is over and done with: UpdateView plays it only while this is
    /// false and then sets it, so a row that is bound again does not replay.
    /// </summary>
    public bool IsShowEffect { get; set; }
    public bool IsEffectPlaying => m_EffectLoader.IsPlaying;

    public override void UpdateView(object? data, bool isSelected)
    {
        m_RewardSlotHolder.UpdateView(data as RewardItem);
        if (!IsShowEffect)
            m_EffectLoader.ForcePlay();
        IsShowEffect = true;
    }
}
