using Engine;

/// <summary>
/// Dyes the hair, eyes or skin of the figure beside the bag. For hair and eyes the server draws the colour, which the player keeps or
/// draws again; for the skin he chooses. Each use takes one dye, and the colour is his only when he applies it.
/// </summary>
public sealed partial class UI_HairColor_DYE : UIPopup
{
    /// <summary>For the server's answer to a dye that was used.</summary>
    private const float LongestWait = 5;

    private List<DyeColor> m_colors = [];
    private eColorDyeType m_colorDyeType;
    private InvenItemClient m_colorDyeItem = null!;
    private CharacterObject m_CharObj = null!;
    private UIPage_Inventory m_uiInvenPage = null!;

    /// <summary>What the server holds for the player; the palette is closed then.</summary>
    private DyeColor? m_drawn;

    public UI_ItemSlotHolder m_fixItemSlotHolder;
    public Label m_subTitle, m_itemName, m_textDesc;
    public Button m_btnDyeStart, m_btnDyeRetry, m_btnOk;

    /// <summary>In place of the button to draw again, when no dye is left.</summary>
    public SceneObject m_btnDyeRetry_Dis;
    public UI_ScrollViewTemplate m_scrollPalette;

    public enum eColorDyeType
    {
        eHair = 2,
        eSkin = 3,
        eEye = 4,
    }

    /// <summary>What the screen is busy with: nothing is used meanwhile.</summary>
    public enum eDirectType
    {
        eNone,

        /// <summary>The palette unfolds.</summary>
        eOpen,

        /// <summary>The colours flicker.</summary>
        eRandom,

        /// <summary>A dye was used, and its answer is awaited.</summary>
        eFix,
    }

    public TextEnum Title => Words(TextEnum.DyeHairTitle, TextEnum.DyeSkinTitle, TextEnum.DyeEyeTitle);

    public override bool IsUndecided => !IsSkin && m_uiInvenPage.m_UseHairDyeItem;

    private bool IsSkin => m_colorDyeType == eColorDyeType.eSkin;
    private bool IsIdle => m_directState == eDirectType.eNone;
    private LivingObjectAppearanceData_Character Looks => m_CharObj.Appearance.CharacterData;

    public void Open(ItemClient item, CharacterObject charObj, eColorDyeType colorDyeType, UIPage_Inventory uiInvenPage)
    {
        (m_colorDyeItem, m_CharObj, m_colorDyeType, m_uiInvenPage) = (item.invenItemClient!, charObj, colorDyeType, uiInvenPage);
        uiInvenPage.SetTitleDesc();
        EquipDirectlyManager.instance.HideCandidate();
        uiInvenPage.m_UseHairDyeItem = false;
        (m_drawn, m_isColorAwaited) = (null, false);

        m_fixItemSlotHolder.UpdateView(m_colorDyeItem);
        m_subTitle.Text = Words(TextEnum.DyeHairHint, TextEnum.DyeSkinHint, TextEnum.DyeSkinHint).Text();
        (m_itemName.Text, m_textDesc.Text) = (m_colorDyeItem.itemData.ItemName, m_colorDyeItem.itemData.ItemDesc);
        m_btnDyeStart.ShowIf(!IsSkin);
        m_btnDyeRetry.ShowIf(false);
        m_btnDyeRetry_Dis.Active = false;
        m_btnOk.ShowIf(IsSkin);
        m_btnOk.Interactable = false;

        m_colors = CharacterCustomizeColorDyeDataTable.instance.GetOrderByDatas(m_colorDyeItem.itemData.Index)
            .ConvertAll(row => new DyeColor(row.ColorIndex, !IsSkin && row.Dye_Limited > 0));
        m_scrollPalette.SetOnClickSlot((_, color) => OnColorClick((DyeColor)color!));
        StartOpening();
    }

    public void onclick_DyeStart()
    {
        if (IsIdle)
            Ask(TextEnum.DyeDrawQuestion, StartRandomDirect);
    }

    public void onclick_DyeRetry()
    {
        if (IsIdle)
            StartRandomDirect();
    }

    public void onclick_Ok()
    {
        if (IsIdle)
            Ask(Words(TextEnum.DyeHairApply, TextEnum.DyeSkinApply, TextEnum.DyeEyeApply), onclick_ApplyOk);
    }

    public void onclick_ApplyOk()
    {
        if (!IsIdle)
            return;

        if (IsSkin)
            UseItem(m_colors.Find(static color => color.IsSelected)?.ColorIndex ?? 0);
        else
            Apply();
    }

    /// <summary>Back to the bag.</summary>
    public void OpenPrevMsgBox() => AskToLeave(m_uiInvenPage.CloseCancelDye);

    /// <summary>Out of all pages.</summary>
    public void OpenExitMsgBox() => AskToLeave(UIManager.instance.PageController.BackToFirst);

    public override bool OnDownBackButton()
    {
        OpenPrevMsgBox();
        return true;
    }

    public override void Close()
    {
        m_directState = eDirectType.eNone;
        this.SetActiveObject(false);
        base.Close();
        EquipDirectlyManager.instance.ShowCandidate();
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(PacketFlow_Item.On_SC_FieldUseItem, OnColorUseItem);
        WhileShown.Add(PacketFlow.On_SC_CharacterCachedColorDye, OnCharacterCachedColorDye);
    }

    private static void Ask(TextEnum question, Action onOk) => UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, question).OnOK = onOk;

    private TextEnum Words(TextEnum hair, TextEnum skin, TextEnum eye) => IsSkin ? skin : m_colorDyeType == eColorDyeType.eHair ? hair : eye;

    /// <summary>A colour that was drawn and not applied is lost. Who is taken to another map is not asked any more.</summary>
    private void AskToLeave(Action leave)
    {
        // The answer applies the chosen colour, and leaves.
        if (IsSkin && m_directState == eDirectType.eFix && !Owner.IsGoing)
            return;
        if (!IsUndecided || Owner.IsGoing)
            leave();
        else
            Ask(Words(TextEnum.HAIRDYE_TEXT_05, TextEnum.NONE, TextEnum.DyeEyeLeave), leave);
    }

    private void Apply()
    {
        PacketFlow.Send_CS_CharacterColorDye();
        m_uiInvenPage.CloseApplyDye();
    }

    private void UseItem(int option)
    {
        (m_directState, m_directStartTime, m_isColorAwaited) = (eDirectType.eFix, Clock.UnscaledTime, true);
        m_uiInvenPage.m_UseHairDyeItem = true;
        PacketFlow_Item.CS_FieldUseItem(m_colorDyeItem.serial, 1, option);
        (m_uiInvenPage.OnPrevEvent, m_uiInvenPage.OnExitEvent) = (OpenPrevMsgBox, OpenExitMsgBox);
    }

    private void OnColorUseItem(SC_FieldUseItem reply)
    {
        if (reply.itemSerial != m_colorDyeItem.serial)
            return;

        if (reply.result == E_RESULT.SUCCESSED)
        {
            ShowUsed(reply.remainCount > 0);
            return;
        }

        (m_uiInvenPage.m_UseHairDyeItem, m_isColorAwaited) = (m_drawn is not null, false);
        if (m_directState != eDirectType.eFix)
            return;

        GiveUpUse();
        if (!PacketFlow.TryGetScreen<UI_BMessageBox>(out _))
            BNetwork.GameServerHandler.LogOnFail(reply, reply.result);
    }

    /// <summary>A dye is gone and its colour can be kept, however late the server says so.</summary>
    private void ShowUsed(bool hasMore)
    {
        m_directState = eDirectType.eNone;
        m_btnDyeStart.ShowIf(false);
        m_btnDyeRetry.ShowIf(!IsSkin && hasMore);
        m_btnDyeRetry_Dis.Active = !IsSkin && !hasMore;
        m_btnOk.ShowIf(true);
        m_btnOk.Interactable = true;
        m_fixItemSlotHolder.UpdateView(m_colorDyeItem);
    }

    /// <summary>No dye was used: the figure has the colour again that it had before the flicker, and everything can be pressed.</summary>
    private void GiveUpUse()
    {
        m_directState = eDirectType.eNone;
        if (IsSkin)
            return;

        ShowOnly(m_drawn);
        if (m_drawn is null)
            RestoreColor();
    }

    private void OnCharacterCachedColorDye(SC_CharacterCachedColorDye notice)
    {
        // After a lost connection it comes again, and may have been seen or be another dye's.
        if (notice.eResult != E_RESULT.SUCCESSED || !m_isColorAwaited)
            return;

        m_isColorAwaited = false;
        ShowUsed(UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(m_colorDyeItem.index) > 0);
        if (IsSkin)
        {
            Apply();
            return;
        }

        m_drawn = m_colors.Find(color => color.ColorIndex == notice.colorIndex) ?? new(notice.colorIndex, isLimited: false);
        ShowOnly(m_drawn);
        PlayEffect(m_drawn, static slot => slot.m_EffectFix);
    }

    /// <summary>Tries a colour on the figure; a click on the one that it has takes it off.</summary>
    private void OnColorClick(DyeColor color)
    {
        if (!IsIdle || m_drawn is not null)
            return;

        LatePresses.TakeAsOne();
        if (color.IsSelected)
        {
            color.IsSelected = false;
            RestoreColor();
        }
        else
        {
            SelectedColor(color);
        }
        if (IsSkin)
            m_btnOk.Interactable = color.IsSelected;
        m_scrollPalette.UpdateRect(true);
    }

    private void SelectedColor(DyeColor selected)
    {
        foreach (var color in m_colors)
            color.IsSelected = color == selected;
        SetColor(selected.ColorIndex);
    }

    private void RestoreColor()
    {
        var player = CharacterManager.instance.Player;
        if (!player.Exists())
            return;

        var own = player.Appearance.CharacterData;
        SetColor(IsSkin ? own.SkinColorIndex : m_colorDyeType == eColorDyeType.eHair ? own.HairColorIndex : own.EyeColorIndex);
    }

    private void SetColor(int colorIndex)
    {
        if (IsSkin)
            Looks.SetSkinColor(colorIndex, forceUpdate: true);
        else if (m_colorDyeType == eColorDyeType.eHair)
            Looks.SetHairColor(colorIndex);
        else
            Looks.SetEyeColor(colorIndex, forceUpdate: true);
    }

    /// <summary>Covers all colours but the one that was drawn; none is covered without one.</summary>
    private void ShowOnly(DyeColor? drawn)
    {
        foreach (var color in m_colors)
            (color.IsSelected, color.IsCovered) = (color == drawn, drawn is not null && color != drawn);
        if (drawn is not null)
            SetColor(drawn.ColorIndex);
        m_scrollPalette.UpdateRect(true);
    }
}

/// <summary>A colour of the palette.</summary>
public sealed class DyeColor(int colorIndex, bool isLimited)
{
    public int ColorIndex => colorIndex;
    public bool IsLimited => isLimited;
    public bool IsSelected { get; set; }
    public bool IsCovered { get; set; }
}

public sealed class UI_HairColorDyeSlot : ScrollViewSlot
{
    public SceneObject m_Limit, m_Disable, m_SelectImage;
    public Image m_ImageColor;
    public SceneObject m_EffectOpen, m_EffectRandom, m_EffectFix;

    public DyeColor? Color { get; private set; }

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not DyeColor color)
            return;

        Color = color;
        (m_Limit.Active, m_Disable.Active, m_SelectImage.Active) = (color.IsLimited, color.IsCovered, color.IsSelected);
        if (CharacterCustomizeColorDataTable.instance.GetData(color.ColorIndex) is { } row)
            m_ImageColor.Color = row.IconColor;
    }
}
