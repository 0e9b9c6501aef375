/*
 * Runs the hair, skin and eye dye screen of the inventory page on the shared preview figure.
 * OpenDyePopup notes what the character's head shows and starts loading the screen;
 * LoadCompleteDyeUI then opens it, bares the head and turns the figure. Leaving goes through
 * CloseDye, which first restores the figure, taking the player's colour back on a cancel, and then
 * closes the screen and reopens the bag. The saved head flags and the dye type link these steps,
 * so OpenDyePopup must come first.
 */
using Engine;
using DyeType = UI_HairColor_DYE.eColorDyeType;

// The dye screen takes the bag's place, with the figure's head uncovered.
public sealed partial class UIPage_Inventory
{
    private const int HeadCostume = (int)E_CHARACTER_COSTUME_SLOT.HEAD, FaceCostume = (int)E_CHARACTER_COSTUME_SLOT.FACE;

    /// <summary>
    /// What the head showed before the dye screen opened; CoverHead puts it back from here.
    /// </summary>
    private bool m_prev_haed_visible;
    private bool m_prev_costume_visible;
    private bool m_wasFaceCovered;
    private ItemClient? m_SelectDyeItem;
    private DyeType m_colorDyeType;

    public UI_HairColor_DYE? UI_HairColorDye { get; private set; }

    /// <summary>A dye has been used up, so leaving needs a confirmation.</summary>
    public bool m_UseHairDyeItem { get; set; }

    public void OpenDyePopup(ItemClient selectDyeItem, DyeType colorType)
    {
        if (Selected?.Equipments is not { } worn || !FieldPreviewCharacterObject.Exists())
            return;

        CloseCharInfoUI();
        // Noted now, because CoverHead(false) switches the figure's flags off once the screen has
        // loaded.
        var costumes = worn.Costumes.m_equipped_visibles;
        (m_prev_haed_visible, m_prev_costume_visible, m_wasFaceCovered) = (worn.Items.IsHeadVisible, costumes[HeadCostume], costumes[FaceCostume]);
        (m_SelectDyeItem, m_colorDyeType) = (selectDyeItem, colorType);
        LoadUILocked<UI_HairColor_DYE>(nameof(UI_HairColor_DYE), LoadCompleteDyeUI);
    }

    public void LoadCompleteDyeUI(string path, UIBase screen)
    {
        UI_HairColorDye = (UI_HairColor_DYE)screen;
        UI_HairColorDye.Open(m_SelectDyeItem!, FieldPreviewCharacterObject!, m_colorDyeType, this);
        OnPrevEvent = CloseCancelDye;
        CoverHead(false);
        ShowDyedFigure();
    }

    public void CloseCancelDye() => CloseDye(dyeSucc: false);

    public void CloseApplyDye() => CloseDye(dyeSucc: true);

    public void CloseFieldPreviewCharObj(bool dyeSucc)
    {
        // Must run before CloseDyeUI, which sets UI_HairColorDye to null; after that this test
        // would return with the head still bare.
        if (!UI_HairColorDye.Exists() || !FieldPreviewCharacterObject.Exists())
            return;

        TurnFigure(InventoryStyle);
        // On a cancel the figure takes its colour from the player's character in the field;
        // without one it keeps what was tried.
        if (!dyeSucc && CharacterManager.instance.Player is var player && player.Exists())
            CopyColor(player.Appearance.CharacterData, FieldPreviewCharacterObject.Appearance.CharacterData);
        CoverHead(true);
    }

    public void CloseDyeUI()
    {
        OpenCharInfoUI();
        if (UI_HairColorDye.Exists())
        {
            RemoveLoadedUI(UI_HairColorDye);
            UI_HairColorDye.Close();
        }
        (UI_HairColorDye, OnPrevEvent, OnExitEvent) = (null, OnClickPrev, null);
        PreviewFigure(FieldPreviewCharacterObject);
        SetTitleDesc();
    }

    /// <summary>Leaves the dye screen, and then does what the player was about to do.</summary>
    public void OnClickCurrency(Action callback)
    {
        // Once a dye is used up, callback runs only after OK; otherwise it runs at once, after the
        // dye screen is closed.
        if (m_UseHairDyeItem)
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.HAIRDYE_TEXT_05).OnOK = Leave;
        else
            Leave();

        void Leave()
        {
            CloseCancelDye();
            callback();
        }
    }

    protected override TextEnum GetPrevTitleTextKey() => UI_HairColorDye.Exists() ? TextEnum.MESSAGE_UIPageList_09 : base.GetPrevTitleTextKey();

    /// <summary>Back from a death, the page has shown the bag as well.</summary>
    protected override void OnShowEnd()
    {
        base.OnShowEnd();
        if (!UI_HairColorDye.Exists())
            return;
        CloseCharInfoUI();
        ShowDyedFigure();
    }

    private void ShowDyedFigure()
    {
        // A clone, so that the eye distance set below does not leak into the style that UIManager
        // returned.
        var style = (m_colorDyeType == DyeType.eSkin ? InventoryStyle : UIManager.instance.GetHairDyeCharStyle(FigureClass)).Clone();
        if (m_colorDyeType == DyeType.eEye)
            style.CameraDistance.Current = style.CameraDistance.Min;
        TurnFigure(style);
        EnablePreviewSystem(true, style, FieldPreviewCharacterObject!.Owner);
    }

    private static void TurnFigure(PreviewStyles style) => FieldPreviewCharacterObject!.Owner.LocalAngles = new(0, style.CharacterQuaternionY, 0);

    private void CloseDye(bool dyeSucc)
    {
        CloseFieldPreviewCharObj(dyeSucc);
        CloseDyeUI();
    }

    private void CopyColor(LivingObjectAppearanceData_Character from, LivingObjectAppearanceData_Character to)
    {
        if (m_colorDyeType == DyeType.eHair)
            to.SetHairColor(from.HairColorIndex);
        else if (m_colorDyeType == DyeType.eSkin)
            to.SetSkinColor(from.SkinColorIndex, forceUpdate: true);
        else
            to.SetEyeColor(from.EyeColorIndex, forceUpdate: true);
    }

    private void CoverHead(bool cover)
    {
        // Nothing on the head was shown, so there is nothing to hide or put back.
        if (!m_prev_haed_visible && !m_prev_costume_visible && !m_wasFaceCovered)
            return;

        var worn = FieldPreviewCharacterObject!.CharacterData.Equipments;
        // With head true, costume false and face false saved, CoverHead(false) gives false three
        // times and CoverHead(true) gives true, false, false again.
        var costumes = worn.Costumes.m_equipped_visibles;
        (worn.Items.IsHeadVisible, costumes[HeadCostume], costumes[FaceCostume]) = (cover && m_prev_haed_visible, cover && m_prev_costume_visible, cover && m_wasFaceCovered);
        CharacterManager.instance.UpdateCharacterParts(FieldPreviewCharacterObject, isPreview: true);
    }
}
