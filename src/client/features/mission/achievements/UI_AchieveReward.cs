/*
 * Presents one achievement's reward in a popup. Show opens it first and then fills in the title,
 * the reward slot and the icon. A click or the back button closes it, and OnClose then shows the
 * total change in attack and defence.
 */
using Engine;

/// <summary>Shows the reward of an achievement until the next click.</summary>
public sealed class UI_AchieveReward : UIPopupTweenSeq, INotice, IClosesByTap, IHoldsStatusGrowth
{
    public const string ClearIcon = "Icon_Achievement_Clear";

    public Label m_TitleText;
    public Image m_Icon;
    public UI_ItemSlotHolder m_RewardSlotHolder;
    public UIEffectLoader m_EffectLoader;

    public override bool Instant => true;

    /// <param name="isOmake">It is one of the shop's.</param>
    public static UI_AchieveReward Show(AchieveDataBlock.Handle row, bool isOmake)
    {
        var popup = UIManager.instance.GetOrNew<UI_AchieveReward>();
        popup.Open();
        popup.UpdateView(row, isOmake);
        return popup;
    }

    public override void Open()
    {
        base.Open();
        Owner.MoveLast();
        m_EffectLoader.ForcePlay();
    }

    public void UpdateView(AchieveDataBlock.Handle row, bool isOmake)
    {
        m_TitleText.Text = row.Title;
        m_RewardSlotHolder.UpdateView(RewardItem.CreateRewardItem(row.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value));
        m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(isOmake ? "Icon_Shop_Normal" : ClearIcon);
    }

    public override bool OnDownBackButton()
    {
        CloseWithoutDelay();
        return true;
    }

    protected override void EachFrame()
    {
        // Releasing the left button counts only once the effect has finished, so an early click
        // cannot cut it short; the back button does not wait for it.
        if (Input.Released(MouseButtons.Left) && !m_EffectLoader.IsPlaying)
            uiFrame.LeaveByTap();
    }

    protected override void OnClose()
    {
        base.OnClose();
        UI_StatusGrowth.ShowTotalAttackDefenseChange(true);
    }
}
