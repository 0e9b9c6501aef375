/*
 * Runs the page of soul items together with the stage on which the character stands. OnOpen starts
 * loading the window, and OnLoadComplete finishes the opening, listens for changes of equipment
 * and runs the waiting callback. ShowStage prepares lobby or field and then calls ShowFigure,
 * which also answers each change of equipment while the page is current. The mode and the callback
 * are static, so they can be set before the page opens, and OnClose resets both. In the lobby
 * Figure is null, and ShowFigure leaves out the field figure.
 */
using Engine;

public enum SoulItemInvenMode
{
    Default = 0,

    /// <summary>Entered through a soul keeper: items can be strengthened and spheres amplified.</summary>
    Develop = 1,
}

/// <summary>The soul items, beside the character in its awakened form.</summary>
public sealed class UIPage_SoulItemInventory : UIPage_Figure
{
    private UI_AwakenSoulInfo? m_Window;

    public static SoulItemInvenMode s_SoulItemInvenMode { get; set; }

    /// <summary>Called once, when the window has loaded.</summary>
    public static Action<UI_AwakenSoulInfo>? OnLoadCompletedEvent { get; set; }

    public static bool IsAtKeeper => s_SoulItemInvenMode == SoulItemInvenMode.Develop;

    protected override SceneObject? Backdrop => SceneManager.instance.PrefabSoulItemInventoryBackground;

    private static CharacterObject? Figure => IsInLobby ? null : UIPage_Inventory.FieldPreviewCharacterObject;

    private bool ShowsGrowth => m_Window.Exists() && m_Window.ItemGrowTypes != ItemGrowTypes.None;

    public static void EnablePreviewCharacter(bool enable)
    {
        // This only switches the preview on; LeaveStage does the hiding.
        if (!enable)
            return;

        UIPage_Inventory.EnablePreviewCharacter(true);
        UpdateViewAwakenTransform(true);
        if (Figure.Exists())
            StandIdle(Figure);
    }

    public static void UpdateViewAwakenTransform(bool show)
    {
        if (Figure is var figure && !figure.Exists())
            return;

        if (show)
            CharacterManager.instance.CreateAwakenTransformObject(figure, useHighQualityModel: true);
        // Read after the creation, as a character may have no such model even then. It then counts
        // as not transformed, so its base model stays visible and its wings follow the player's
        // setting.
        var isTransformed = show && figure.HasTransformModel;
        figure.BaseModelObject.ShowIf(true);
        figure.ShowTransformed(isTransformed);
        UpdateWingVisible(!isTransformed);
        figure.BaseModelObject.ShowIf(!isTransformed);
    }

    /// <summary>Wings that the player has switched off stay hidden.</summary>
    public static void UpdateWingVisible(bool show)
    {
        // Both branches need a figure, so callers have to make sure that there is one.
        if (show)
            Figure!.UpdateWingVisible();
        else
            Figure!.Owner.FindBelow("FX_wing").ShowIf(false);
    }

    public static PreviewStyles GetSoulInventoryPreviewStyles(CharacterObject figure) => figure.CanAwakenTransform()
        ? UIManager.instance.GetSoulItemInventoryStyle(figure.CharacterData.CharacterTableIndex)
        : GetPreviewCharacterStyle(figure.CharacterData.CharacterTableIndex);

    public override TextEnum GetTitleTextKey() => ShowsGrowth ? TextEnum.AWAKEN_SOUL_ITEM_MSG_21 : TextEnum.AWAKEN_SOUL_ITEM_MSG_01;

    public void OnClickPrev()
    {
        // The window goes first: while something grows, this leaves the growth and the page stays
        // open.
        if (m_Window.Exists() && m_Window.OnClickPrev())
            return;

        UI_ItemInfoPopupBoth.HideAll();
        m_parent.BackTo();
    }

    public void OnPlayerSoulEquipChanged()
    {
        // Under another page the figure is left alone, and OnShow draws it on return.
        if (m_parent.CurrentPage == this)
            ShowFigure();
    }

    protected override void OnOpen()
    {
        LoadUILocked<UI_AwakenSoulInfo>(ScreenLockKeys.OPEN_SOULINVENTORY, OnLoadComplete);
        OnPrevEvent = OnClickPrev;
    }

    protected override void OnShow()
    {
        base.OnShow();
        ShowStage();
    }

    protected override void LeaveStage()
    {
        base.LeaveStage();

        // The bag shows the same figure.
        UpdateViewAwakenTransform(false);
        Figure.ShowIf(false);
    }

    protected override void OnClose()
    {
        base.OnClose();
        PacketFlow_Item.OnPlayerSoulEquipChanged.Remove(OnPlayerSoulEquipChanged);
        (s_SoulItemInvenMode, OnLoadCompletedEvent, m_Window) = (SoulItemInvenMode.Default, null, null);
        // The tab itself does not change, so the selection is forced to make the bag show it
        // afresh.
        if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var bag))
            bag.SelectTab(bag.m_InventoryTab.SelectedIndex, forceSelect: true);
    }

    private void OnLoadComplete(string path, UIBase screen)
    {
        // Put off from OnOpen until the window has loaded.
        base.OnOpen();
        m_Window = (UI_AwakenSoulInfo)screen;
        m_Window.SetActiveObject(true);
        // OnShow may have run before the window was there, and ShowFigure then had to leave out
        // its last step.
        ShowStage();
        PacketFlow_Item.OnPlayerSoulEquipChanged.Add(OnPlayerSoulEquipChanged);

        var waiting = OnLoadCompletedEvent;
        // Cleared before the call, so that a new callback set by the running one is not lost.
        OnLoadCompletedEvent = null;
        waiting?.Invoke(m_Window);
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterAwakenEnchant);
    }

    private void ShowStage()
    {
        if (IsInLobby)
            SetLobbyInventoryMode(Selected);
        else
            SetStage();
        ShowFigure();
    }

    private void ShowFigure()
    {
        if (!IsInLobby)
            EnablePreviewCharacter(true);
        if (Figure is var figure && figure.Exists())
        {
            PlaceFigure(figure);
            EnablePreviewSystem(true, GetSoulInventoryPreviewStyles(figure), figure.Owner);
        }
        // Comes last, because the steps above show the figure and the window has to hide it again
        // while an item grows.
        if (m_Window.Exists())
            m_Window.UpdatePreviewCharacterVisible();
    }
}
