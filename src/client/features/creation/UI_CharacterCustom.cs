/*
 * Lets the player choose a new character's looks and shows each choice on the preview figure.
 * UpdateView stores realm and class, turns the preview on, sets the default colours and fills the
 * five panels. A click on a slot comes back through btnCustomizeSlot_Click, which changes
 * m_selected, the state that the panels' marks and UpdateCharacterForms both read. Leaving through
 * GoBack puts the class's default looks back and returns the page's back event and titles to the
 * create window.
 */
using Engine;

/// <summary>
/// The looks of a new character: face, hair and three colours, seen at once on the figure in the middle. Then it gets its
/// name, and is made.
/// </summary>
public sealed partial class UI_CharacterCustom : UIPopup
{
    [Record]
    public sealed class PropertyCollection_Buttons
    {
        public Button m_ButtonOk, m_ButtonCancel;

        /// <summary>On each outfit's button, while it is worn and while it is not.</summary>
        public SceneObject[] m_PreviewSelects = [], m_PreviewDeSelects = [];

        public Button ButtonOK => m_ButtonOk;
        public Button ButtonCancel => m_ButtonCancel;
        public SceneObject[] PreviewSelects => m_PreviewSelects;
        public SceneObject[] PreviewDeSelects => m_PreviewDeSelects;
    }

    [Record]
    public sealed class PropertyCollection_Custom
    {
        public UI_CustomizeItems m_PanelFace, m_PanelHair, m_PanelHairColor, m_PanelSkinColor, m_PanelEyeColor;

        public UI_CustomizeItems PanelFace => m_PanelFace;
        public UI_CustomizeItems PanelHair => m_PanelHair;
        public UI_CustomizeItems PanelHairColor => m_PanelHairColor;
        public UI_CustomizeItems PanelSkinColor => m_PanelSkinColor;
        public UI_CustomizeItems PanelEyeColor => m_PanelEyeColor;
    }

    /// <summary>The parts of the looks, as a character's record has them.</summary>
    private static readonly E_CHARACTER_FORM[] Parts =
        [E_CHARACTER_FORM.FACE, E_CHARACTER_FORM.HAIR, E_CHARACTER_FORM.HAIR_COLOR, E_CHARACTER_FORM.SKIN_COLOR, E_CHARACTER_FORM.EYE_COLOR];

    /// <summary>The choice for each part. Faces and hair count from 1, a colour has its index, and 0 is none.</summary>
    private readonly int[] m_selected = [1, 1, 0, 0, 0];
    private int m_SelectedRealmIndex = UI_CharacterCreate.INVALID_INDEX;

    /// <summary>The root class.</summary>
    private int m_SelectedCharacterIndex = UI_CharacterCreate.INVALID_INDEX;
    private UI_CharacterCreate_Character? m_uICharacterCreate;

    public PropertyCollection_Buttons m_Buttons = new();
    public PropertyCollection_Custom m_CustomPanels = new();

    public int SelectedFaceIndex => GetSelectedIndex(E_CHARACTER_FORM.FACE);
    public int SelectedHairIndex => GetSelectedIndex(E_CHARACTER_FORM.HAIR);
    public int SelectedHairColorIndex => GetSelectedIndex(E_CHARACTER_FORM.HAIR_COLOR);
    public int SelectedSkinColorIndex => GetSelectedIndex(E_CHARACTER_FORM.SKIN_COLOR);
    public int SelectedEyeColorIndex => GetSelectedIndex(E_CHARACTER_FORM.EYE_COLOR);

    /// <summary>The character is being made: there is no way back.</summary>
    public bool DoCreateCharacter { get; private set; }

    private static PreviewController Preview => UIManager.instance.PreviewSystem;
    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    /// <summary>
    /// The create window must be loaded already: the null check is silenced, and both GoBack and
    /// UpdateCharacterForms go through it.
    /// </summary>
    private UI_CharacterCreate Window => UIManager.instance.GetLoadedUI<UI_CharacterCreate>()!;

    public override void OnAwake()
    {
        m_Buttons.ButtonOK.OnClick.Add(btnOk_Click);
        m_Buttons.ButtonCancel.OnClick.Add(btnCancel_Click);
    }

    /// <param name="outfit">The one that the figure wears.</param>
    public void SetUICharacterCreate(UI_CharacterCreate_Character panel, int outfit)
    {
        m_uICharacterCreate = panel;
        PreviewSetIcons(outfit);
    }

    /// <summary>
    /// Realm and class are stored first, because the default colours, the panels and the figure's
    /// forms depend on them. The colours are reset on each call, while face and hair keep the
    /// values that m_selected already has.
    /// </summary>
    public void UpdateView(CharacterObject figure, int realm, int characterIndex)
    {
        (m_SelectedRealmIndex, m_SelectedCharacterIndex) = (realm, characterIndex);
        CrashReporter.instance.Log("PreviewController.Enable : UI_CharacterCustom.UpdateView");
        var stage = Main_CreateCharacter.Instance;
        // A class without a custom style gets a plain one, so the camera setting below has an
        // object to go to.
        var style = stage.PreviewStyles.GetPreviewStyle_Custom(characterIndex) ?? new PreviewStyles();
        style.AllowTraceCamera = false;
        Preview.Enable(figure.Owner, stage.CameraObject, CameraController.instance.Owner, style);

        ChooseDefaultColors();
        // The slots read their marks from m_selected through this window, so the default colours
        // must be in place by now.
        foreach (var form in Parts)
            PanelOf(form).UpdateView(characterIndex, this);
        UpdateCharacterForms(hideHelmet: true);
        m_Buttons.ButtonOK.Enabled = true;

        // The window's own cancel button shows only while the top bar does not. The page's back
        // event is pointed at the same handler, so both ways out keep the same check.
        m_Buttons.ButtonCancel.Owner.Active = !TopBar.Owner.IsLive;
        if (UIManager.instance.PageController.CurrentPage is { } page)
            page.OnPrevEvent = btnCancel_Click;
        TopBar.SetTitleTexts(TextEnum.MESSAGE_UIPageList_07, TextEnum.MESSAGE_UIPageList_02);
    }

    /// <summary>
    /// The enum's value is the place in m_selected; a part outside the array gives 0, which means
    /// none.
    /// </summary>
    public int GetSelectedIndex(E_CHARACTER_FORM part) => m_selected.ElementAtOrDefault((int)part);

    /// <param name="dataIndex">The place in the list for faces and hair, the index of a colour.</param>
    public void btnCustomizeSlot_Click(E_CHARACTER_FORM part, int dataIndex)
    {
        // Once the character is being made its looks stay fixed. The range check also keeps the
        // write below inside the parts that PanelOf knows.
        if (DoCreateCharacter || part is < E_CHARACTER_FORM.FACE or >= E_CHARACTER_FORM.MAX)
            return;

        // The third hair in the list comes with dataIndex 2 and is stored as 3, so that 0 stays
        // free for none; a colour with index 7 is stored as 7. This relies on face and hair coming
        // before the colours in the enum.
        m_selected[(int)part] = part > E_CHARACTER_FORM.HAIR ? dataIndex : dataIndex + 1;
        // The slots compare themselves with m_selected, so the marks can only be refreshed after
        // the write.
        PanelOf(part).UpdateSelectedImage();
        UpdateCharacterForms(hideHelmet: true);
    }

    public void btnPreviewSet00() => PreviewSet(0);

    public void btnPreviewSet01() => PreviewSet(1);

    public void btnPreviewSet02() => PreviewSet(2);

    public void btnPreviewSet03() => PreviewSet(3);

    public void PreviewSet(int outfit)
    {
        if (!m_uICharacterCreate.Exists())
            return;

        // Only the outfit is given; realm and class are passed as INVALID_INDEX. The chosen looks
        // are put on the figure again afterwards.
        m_uICharacterCreate.PreviewSet(outfit, UI_CharacterCreate.INVALID_INDEX, UI_CharacterCreate.INVALID_INDEX);
        PreviewSetIcons(outfit);
        UpdateCharacterForms(hideHelmet: true);
    }

    /// <summary>
    /// Both arrays must run in the same order, and the second must be at least as long as the
    /// first. With outfit 2 of four, button 2 shows its selected mark and buttons 0, 1 and 3 the
    /// other one; an outfit out of range leaves none selected.
    /// </summary>
    public void PreviewSetIcons(int outfit)
    {
        foreach (var (i, mark) in m_Buttons.PreviewSelects.Index())
            (mark.Active, m_Buttons.PreviewDeSelects[i].Active) = (i == outfit, i != outfit);
    }

    public void btnCancel_Click()
    {
        if (!DoCreateCharacter)
            GoBack(CHARACTER_CREATE_STATE.Select);
    }

    public override bool OnDownBackButton()
    {
        // The result is true even when DoCreateCharacter makes the cancel do nothing.
        btnCancel_Click();
        return true;
    }

    protected override void WhenDisabled()
    {
        DoCreateCharacter = false;
        // Preview is reached through UIManager, so there is nothing to turn off once the manager
        // is gone.
        if (!UIManager.instance.Exists())
            return;

        CrashReporter.instance.Log("PreviewController.Disable : UI_CharacterCustom.OnDisable");
        Preview.Disable();
    }

    protected override void WhenDestroyed()
    {
        m_Buttons.ButtonOK.OnClick.Clear();
        m_Buttons.ButtonCancel.OnClick.Clear();
        DoCreateCharacter = false;
        StopWaiting();
    }

    /// <summary>To the window that led here. The figure gets the looks that its class begins with.</summary>
    private void GoBack(CHARACTER_CREATE_STATE state)
    {
        SetActiveObject(false);
        // The first two parts are face and hair, whose defaults come from CustomizeDataTable. They
        // are stored without adding 1, unlike a slot's place in the list.
        foreach (var part in Parts[..2])
            m_selected[(int)part] = DefaultOf(part);
        ChooseDefaultColors();

        Window.SetActiveObject(true);
        Window.SetState(state);
        // This comes after the resets above, so the figure gets the default looks and not the
        // abandoned ones, and its helmet is no longer hidden.
        UpdateCharacterForms(hideHelmet: false);
        // Undoes what UpdateView set; otherwise the page's back event would still call this
        // window's cancel.
        if (UIManager.instance.PageController.CurrentPage is { } page)
            page.OnPrevEvent = UIPage_CreateCharacter.OnPrev;
        TopBar.SetTitleTexts(TextEnum.MESSAGE_UIPageList_02, TextEnum.MSG_COMMON_04);
    }

    /// <summary>
    /// Whatever is not listed falls to the eye colour panel, so callers must pass one of the five
    /// parts.
    /// </summary>
    private UI_CustomizeItems PanelOf(E_CHARACTER_FORM part) => part switch
    {
        E_CHARACTER_FORM.FACE => m_CustomPanels.PanelFace,
        E_CHARACTER_FORM.HAIR => m_CustomPanels.PanelHair,
        E_CHARACTER_FORM.HAIR_COLOR => m_CustomPanels.PanelHairColor,
        E_CHARACTER_FORM.SKIN_COLOR => m_CustomPanels.PanelSkinColor,
        _ => m_CustomPanels.PanelEyeColor,
    };

    private ushort DefaultOf(E_CHARACTER_FORM part) => CustomizeDataTable.instance.GetFormDefaultOrder(m_SelectedCharacterIndex, part);

    /// <summary>
    /// Places 2, 3 and 4 must equal the enum values of hair, skin and eye colour, because
    /// GetSelectedIndex reads by them. A class without a record gets 0 for all three.
    /// </summary>
    private void ChooseDefaultColors()
    {
        var record = CharacterDataTable.instance.GetItemFromPool(m_SelectedCharacterIndex);
        (m_selected[2], m_selected[3], m_selected[4]) =
            (record?.RefHairColorIndex ?? 0, record?.RefSkinColorIndex ?? 0, record?.RefEyeColorIndex ?? 0);
    }

    private void UpdateCharacterForms(bool hideHelmet) => Window.CharacterInfo.UpdateCharacterForms(
        m_SelectedRealmIndex, m_SelectedCharacterIndex, SelectedFaceIndex, SelectedHairIndex, SelectedHairColorIndex, SelectedSkinColorIndex, SelectedEyeColorIndex, hideHelmet);
}
