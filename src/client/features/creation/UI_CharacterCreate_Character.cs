/*
 * Fills the panel for whatever is selected: a character that exists, or a class that could become
 * one. Enable and Disable bracket each showing and share m_whileShown, CharacterStateProcess
 * reacts to the steps of the window, and UpdateView_InfoPanels reacts to the selection. That last
 * one leads to UpdateView_CharacterInfo, which chooses between ShowCharacter and ShowClass by
 * whether CharacterManager knows the character number. The selection itself is kept in m_parent,
 * so clicks here are handed to it and not stored.
 */
using Engine;

/// <summary>
/// The right side of the window: what there is to know of a character or a class, its skills and outfits, and the ways into
/// the game and to a new character.
/// </summary>
public sealed partial class UI_CharacterCreate_Character : UIBase
{
    private const int InformationTab = 0, SkillTab = 1;
    private const int NoSkill = -1;

    /// <summary>
    /// Each entry pairs an attach with its detach: Enable adds them and Disable clears them, so a
    /// handler added without its counterpart would outlive the showing.
    /// </summary>
    private readonly Subscriptions m_whileShown = new();

    /// <summary>The root class whose tree the buttons show.</summary>
    private int m_LastSelectedAwakenCharacterIndex = UI_CharacterCreate.INVALID_INDEX;

    public CharacterTreeButton m_RootCharacterTreeButton;
    /// <summary>
    /// Place 1 of the tree is element 0 here, as place 0 is the root button. Buttons beyond the
    /// number of awakened classes hold INVALID_INDEX.
    /// </summary>
    public CharacterTreeButton[] m_AwakenCharacterTreeButtons = [];

    /// <summary>The outfits, and whatever else only a class has.</summary>
    public SceneObject m_previewObject;

    /// <summary>The switch for the classes' introductions, and the mark on it while they are off.</summary>
    public SceneObject m_MoviePlay, m_MoviePlayOff;

    public SceneObject m_AwakenCharInfoGroup;
    public Image m_AwakenTagOpenImg;
    public Label m_TxtAwakenCharName, m_AwakenGrade, m_TxtAwakenCharDescription, m_CharacterVoice;

    public SceneObject m_MyCharInfoGroup;
    public Image m_imgTagOpen, m_imgJob;
    public Label m_txtCharacterName, m_txtBoxJob, m_CharacterWeapon, m_txtBoxDescription, m_txtBoxStatusAttack, m_txtBoxStatusDefence;
    public SceneObject m_statusPanel, m_connectInfoPanel;

    /// <summary>The map that the character played last.</summary>
    public Label m_txtConnectInfo;

    public Button m_btnSelect;

    /// <summary>In place of it for a character that cannot be played.</summary>
    public SceneObject m_btnDisable;
    public Button m_btnCreate;

    /// <summary>What there is to know of a class, and its skills.</summary>
    public UI_TabControl_Basic m_TabControl;
    [Rows(typeof(UI_CharacterCreateScrollItem))] public UI_ScrollViewTemplate m_ScrollView;

    /// <summary>
    /// Has to be set before any other member is used: the selection, the model and the realm side
    /// are all reached through it.
    /// </summary>
    public UI_CharacterCreate m_parent { get; set; } = null!;

    private static PreviewController Preview => UIManager.instance.PreviewSystem;

    private Model Model => m_parent.Model;
    /// <summary>
    /// Looked up anew at each read, so it follows the selection. It is null when the model has no
    /// figure for that class and number.
    /// </summary>
    private CharacterObject? Figure => Model.GetCharacterObject(m_parent.SelectedCharacterIndex, m_parent.SelectedCharacterNumber);

    public void Enable()
    {
        m_whileShown.Add(() => PacketFlow_Login.OnCSCharacterSelectTimeout += PacketFlowLogin_CSCharacterSelectTimeout,
            () => PacketFlow_Login.OnCSCharacterSelectTimeout -= PacketFlowLogin_CSCharacterSelectTimeout);
        m_whileShown.Add(() => m_parent.OnSlotCharacterClick.Add(OnSlotCharacterClick), () => m_parent.OnSlotCharacterClick.Remove(OnSlotCharacterClick));
        ResetSkillCooltimeUI();
        SetTextSkillUIActive(false);
        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_CHRMAKE_STA);
    }

    public void Disable()
    {
        m_whileShown.Clear();
        EndDemonstration();
        // The flag spares the preview for one closing only, because it is reset below whether or
        // not it was set. The manager is checked first, since this can run when it no longer
        // exists.
        if (!m_doNotDiablePrevewSystem && UIManager.instance.Exists())
        {
            CrashReporter.instance.Log("PreviewController.Disable : UI_CharacterCreate.OnDisable");
            Preview.Disable();
        }
        m_doNotDiablePrevewSystem = false;
    }

    /// <summary>
    /// Steps other than Select and Slot only lose the skill text and leave the preview controls as
    /// they were. Select shows those controls, as a class is being looked at; Slot hides them and
    /// preloads for the selected realm.
    /// </summary>
    public void CharacterStateProcess(CHARACTER_CREATE_STATE state)
    {
        SetTextSkillUIActive(false);
        if (state is not (CHARACTER_CREATE_STATE.Select or CHARACTER_CREATE_STATE.Slot))
            return;

        ShowPreviewControls(state == CHARACTER_CREATE_STATE.Select);
        if (state != CHARACTER_CREATE_STATE.Slot)
            return;

        // The queue has to be filled for the realm before it is worked off.
        GeneratePreloadQueue(m_parent.SelectedRealmIndex);
        PopAndProcessPreloadQueueAll();
    }

    /// <summary>Hides everything here while the realm is introduced.</summary>
    public void SetActiveCharacterInfo(bool show)
    {
        ShowPreviewControls(show);
        Owner.Active = show;
    }

    public void StopAllSoundFromCharacter(int characterIndex, long characterNumber)
    {
        // The "is var" pattern matches null too and only names the result, so Exists is the real
        // test for a missing figure.
        if (Model.GetCharacterObject(characterIndex, characterNumber) is var figure && figure.Exists())
            SoundManager.instance.StopAll(figure);
    }

    /// <summary>Shows choices of face, hair and colours on a class's figure.</summary>
    public void UpdateCharacterForms(int realm, int characterIndex, int face, int hair, int hairColor, int skinColor, int eyeColor, bool hideHelmet)
    {
        // Looks up the figure under NoCharacter, which stands for the class itself, so the figure
        // of an existing character is not the one changed here. A realm that the model lacks, or a
        // class without a figure, is passed over silently.
        if (Model.IndexAtRealmIndex(realm) < 0 || Model.GetCharacterObject(characterIndex, Model.NoCharacter) is var figure && !figure.Exists())
            return;

        CharacterManager.instance.UpdateForm(figure, face, hair, hairColor, skinColor, eyeColor);
        // Turned round, as the flag tells what is visible while the parameter tells what is
        // hidden. It is set before the head is refreshed in the next step.
        figure.CharacterData.Equipments.Items.IsHeadVisible = !hideHelmet;
        figure.UpdateHeadVisible(isPreview: true);
        figure.UpdateWingVisible();
    }

    public void UpdateView_InfoPanels(int realm, int characterIndex, long characterNumber)
    {
        // Without a realm the whole panel disappears. With a realm but no class it is shown and
        // keeps its former content.
        Owner.Active = realm != UI_CharacterCreate.INVALID_INDEX;
        if (Owner.Active && characterIndex != UI_CharacterCreate.INVALID_INDEX)
            UpdateView_CharacterInfo(characterIndex, characterNumber);
    }

    public void OnClickCharacterTreeButton(int place)
    {
        // Place 0 is the root and the others are shifted by one: place 2 reads
        // m_AwakenCharacterTreeButtons[1]. A click on the class already selected ends below
        // without effect.
        var button = place == 0 ? m_RootCharacterTreeButton : m_AwakenCharacterTreeButtons[place - 1];
        if (button.CharacterIndex != m_parent.SelectedCharacterIndex)
            OnClickCharacterDataButton(button.CharacterIndex, button.m_Awaken);
    }

    public void OnClickMoviePlayMode() => m_parent.OnClickMoviePlayMode();

    public void OnSelectTabControlEvent(int tab)
    {
        // The rows about the class belong to the information tab alone; ShowSkillRows then brings
        // the skill side in line with the new tab.
        m_ScrollView.SetActiveObject(tab == InformationTab);
        ShowSkillRows();
    }

    private void OnClickCharacterDataButton(int characterIndex, bool awaken)
    {
        // The selection must not change under a running skill animation, so the click is dropped,
        // not queued.
        if (IsOnSkillAnimation)
            return;

        IsAwakenTransformation = false;
        m_parent.CreateCharacterClick(m_parent.SelectedRealmIndex, characterIndex, awaken);
        // With the introductions switched off, an awakened class is taken through its
        // transformation with skip set. This comes after the click above, so that the new class is
        // already the selected one.
        if (awaken && !m_parent.IsMoviePlay)
            StartRoutine(Co_SetTransformSkillAnimationAndUI(0, skip: true));
    }

    private void ShowPreviewControls(bool show) => m_previewObject.Active = m_MoviePlay.Active = show;

    private void UpdateCharacterTree(int characterIndex)
    {
        // A class without a tree leaves the buttons and their marks untouched.
        if (CharacterDataTable.instance.GetRootCharacterDataTree(characterIndex) is not { } root)
            return;

        // The buttons are refilled only when the root changes. Going from a root to one of its
        // awakened classes keeps the same root, so only the marks further down move.
        if (root.CharacterIndex != m_LastSelectedAwakenCharacterIndex)
        {
            m_LastSelectedAwakenCharacterIndex = root.CharacterIndex;
            m_RootCharacterTreeButton.SetCharacterIndex(root.CharacterIndex, awaken: false);
            var awakened = root.GetLeapCharDataTress(withChildren: true, AwakenGrade.Grade_2);
            // Runs over the buttons, not the classes: with three buttons and two awakened classes,
            // the third finds no element and gets INVALID_INDEX.
            foreach (var (i, button) in m_AwakenCharacterTreeButtons.Index())
                button.SetCharacterIndex(awakened.ElementAtOrDefault(i)?.CharacterIndex ?? UI_CharacterCreate.INVALID_INDEX, awaken: true);
        }
        // Done on every call, with the root button put in front. The index must match exactly, so
        // the root is not marked while one of its awakened classes is shown.
        foreach (var button in m_AwakenCharacterTreeButtons.Prepend(m_RootCharacterTreeButton))
            button.Selected = button.CharacterIndex == characterIndex;
    }

    private void UpdateView_CharacterInfo(int characterIndex, long characterNumber)
    {
        var record = Model.GetCharacterObjectDataAtIndex(characterIndex)
            ?? throw new InvalidDataException($"not found CharacterDataRecord from table : {characterIndex}");
        // Demanded for a class as well, although only ShowCharacter uses it, so a missing sprite
        // stops either view.
        var emblem = GameResourceManager.instance.GetSpriteFromPool(record.IconClassEmblem)
            ?? throw new InvalidDataException($"not found Sprite : {record.IconClassEmblem}");
        var character = CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(characterNumber);
        var (isCreated, isPlayable) = (character is not null, !m_parent.RealmInfo.IsUnableCharacter);

        // Exactly one of the three buttons is shown. A class gets Create, a playable character
        // gets Select, and a character that is banned, awaiting deletion or over the slot count
        // gets the disabled one.
        m_btnCreate.Owner.Active = !isCreated;
        (m_btnSelect.Owner.Active, m_btnDisable.Active) = (isCreated && isPlayable, isCreated && !isPlayable);
        m_btnSelect.Interactable = true;
        (m_MyCharInfoGroup.Active, m_AwakenCharInfoGroup.Active) = (isCreated, !isCreated);
        m_TabControl.SetActiveObject(!isCreated);
        ShowPreviewControls(!isCreated);
        if (character is not null)
            ShowCharacter(character, record, emblem);
        else
            ShowClass(record);
        // Comes after the branch, because both branches change the scroll view and the skills that
        // the rows have to agree with.
        ShowSkillRows();
        SetTextSkillUIActive(false);
    }

    private void ShowCharacter(CharacterObjectData character, CharacterDataRecord record, Sprite emblem)
    {
        // The status is calculated before the attack and defence totals are read from the
        // character below.
        character.CalcStatusCurrent();
        m_imgJob.Sprite = emblem;
        m_imgTagOpen.Sprite = RealmTag();
        (m_txtCharacterName.Text, m_txtBoxDescription.Text) = (character.CharacterNick, record.Description);
        m_CharacterWeapon.Text = record.Weapon;
        // The invariant culture keeps the comma as separator on every device: level 1234 reads
        // "Lv1,234".
        m_txtBoxJob.Text = FormattableString.Invariant($"Lv{character.Level:#,##0} {record.DefaultName}");
        m_txtBoxStatusAttack.Text = StringUtil.StringThousandsSeperate(character.TotalAttack);
        m_txtBoxStatusDefence.Text = StringUtil.StringThousandsSeperate(character.TotalDefence);
        // A map index that the table does not know yields null, which hides the panel and empties
        // its text.
        var lastMap = SceneDataTable.instance.Get((int)character.LastFieldMapIndex);
        m_connectInfoPanel.Active = lastMap is not null;
        m_txtConnectInfo.Text = lastMap?.SceneName ?? "";
        m_ScrollView.SetActiveObject(false);
        ShowPresetSkills(character, record);
    }

    private void ShowClass(CharacterDataRecord record)
    {
        UpdateCharacterTree(record.Index);
        m_AwakenTagOpenImg.Sprite = RealmTag();
        (m_TxtAwakenCharName.Text, m_TxtAwakenCharDescription.Text) = (record.Name, record.Description);
        m_CharacterVoice.Text = record.Voice;
        m_AwakenGrade.Text = UtilCode.GetAwakenGradeText(record.Index);
        // A class without a grade text loses the label altogether.
        m_AwakenGrade.ShowIf(m_AwakenGrade.Text != "");
        m_ScrollView.SetActiveObject(m_TabControl.SelectedIndex != SkillTab);
        // Set even while the skill tab hides the view, so a change of tab only has to show it
        // again.
        m_ScrollView.SetData(CharacterInfoDataTable.instance.Get(record.Index).Select(static row => new CharacterCreateData(row.IconName, row.Name, row.Desc)));
        ShowClassSkills(record.Index);
    }

    /// <summary>
    /// Goes by the visible realm, not the selected one. Any value but Realm1, a negative one
    /// included, gives the second tag.
    /// </summary>
    private static Sprite? RealmTag() => GameResourceManager.instance.GetSpriteFromPool(
        UIPage_CreateCharacter.VisibleRealmIndex == SystemDefine.RealmID.Realm1 ? "CharacterTag_OpenVesmorCharacter" : "CharacterTag_OpenCalidreCharacter");
}

/// <summary>One thing to know of a class.</summary>
public sealed class UI_CharacterCreateScrollItem : ScrollViewSlot
{
    public Image m_Icon;
    public Label m_TextTitle, m_TextDesc;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type, or null, leaves the row as it was.
        if (data is not CharacterCreateData entry)
            return;

        m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(entry.IconName);
        (m_TextTitle.Text, m_TextDesc.Text) = (entry.Title, entry.Desc);
    }
}
