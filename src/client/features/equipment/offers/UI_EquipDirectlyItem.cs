using Engine;

/// <summary>A better item, and the button that puts it on.</summary>
public sealed class UI_EquipDirectlyItem : UIPopupTween
{
    private readonly RowOccupant m_occupant = new();
    private InvenItemClient? m_candidate;

    public UI_ItemIcon m_itemIcon;
    public Label m_itemNameText;

    public bool IsShowing(InvenItemClient item) => Owner.Active && !Closed && m_candidate == item;

    public void UpdateView(InvenItemClient item)
    {
        m_candidate = item;
        m_occupant.Set(item.serial, item.serial);
        (m_itemNameText.Text, m_itemNameText.Color) = (item.item_name, item.grade_color);
        m_itemIcon.UpdateView(item.itemData);
        UIManager.instance.UpdateSibling(uiFrame);
        Reopen();
    }

    /// <summary>
    /// It leaves the place beside the hero free in fights and contests and for the list of enemies nearby, does not lie behind
    /// what the player reads, and waits while he cannot change his gear.
    /// </summary>
    protected override void EachFrame()
    {
        var canWear = !MovingController.IsPlayerCharacterFlying() && !UtilCode.IsAwakenTransformation();
        contents.Owner.Active = canWear && !SceneManager.instance.IsPlayerBattleMode && !SceneManager.instance.IsContestScene() && GameApp.instance.OpeningQueue.IsClear
            && !(UIManager.instance.TargetingGuide is var enemies && enemies.Exists() && enemies.ListsAnybody);
        if (canWear && Configuration.AutoPlay)
            OnClickOk();
    }

    public void OnClickClose() => Answer(EquipDirectlyManager.instance.DeclineCandidate);

    public void OnClickOk() => Answer(EquipDirectlyManager.instance.ConsumeCandidate);

    private void Answer(Action<InvenItemClient> answer)
    {
        if (m_occupant.IsNoticed)
            answer(m_candidate!);
    }
}
