using Engine;

/// <summary>What the window shows.</summary>
public enum CHARACTER_CREATE_STATE
{
    None = 0,

    /// <summary>The characters of a realm.</summary>
    Slot = 1,

    /// <summary>The classes that a new one can have.</summary>
    Select = 2,

    /// <summary>A new one gets its looks and its name.</summary>
    Custom = 3,
}

/// <summary>
/// The player's characters in a realm, and the making of new ones. The hero stands on the stage of the scene behind it; on
/// the left is the choice, on the right what there is to know of it.
/// </summary>
public sealed class UI_CharacterCreate : UIPopup
{
    public const int INVALID_INDEX = -1;

    /// <summary>Characters that a player can have in a realm and play.</summary>
    public const int MAX_SLOT_COUNT = 6;

    public UI_CharacterCreate_Realm m_realmInfo;
    public UI_CharacterCreate_Character m_characterInfo;
    public SceneObject m_backButton;

    /// <summary>On the button that leads back to the servers.</summary>
    public Label m_txtServerName;

    private CharacterObject? m_character;
    private CHARACTER_CREATE_STATE prevState;
    private CHARACTER_CREATE_STATE currState;

    public int SelectedRealmIndex { get; private set; } = INVALID_INDEX;

    /// <summary>The class that stands on the stage.</summary>
    public int SelectedCharacterIndex { get; private set; } = INVALID_INDEX;

    public CHARACTER_CREATE_STATE State => currState;

    private bool HasCharacters => UserDataStorage.AccountInfo.Value.GetOrderInfoCount() > 0;

    public override void OnAwake()
    {
        m_realmInfo.m_parent = this;
        m_characterInfo.m_parent = this;
    }

    public void SetState(CHARACTER_CREATE_STATE state)
    {
        (prevState, currState) = (currState, state);
        m_realmInfo.RealmStateProcess(state);
    }

    /// <summary>An empty slot leads to the classes.</summary>
    public void SlotCharacterClick(CharacterUiOrderInfo? character)
    {
        if (character is null)
            SetState(CHARACTER_CREATE_STATE.Select);
        else
            UpdateView((int)character.characterIndex, character.charNo);
    }

    /// <summary>Shows a class of the realm, as a new character would begin.</summary>
    public void CreateCharacterClick(int characterIndex) => UpdateView(characterIndex, INVALID_INDEX);

    /// <param name="characterNumber">−1 for a class that is no character yet.</param>
    public void UpdateView(int characterIndex, long characterNumber)
    {
        SelectedCharacterIndex = characterIndex;
        var data = CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(characterNumber) ?? UI_CharacterCreate_Character.Newcomer(characterIndex);
        m_characterInfo.Show(data, isCreated: characterNumber != INVALID_INDEX);
        m_realmInfo.UpdateRealmSelect(characterIndex);
        ShowOnStage(data);
    }

    public void HideAllCharacter()
    {
        SelectedCharacterIndex = INVALID_INDEX;
        if (UIManager.instance.Exists())
            UIManager.instance.PreviewSystem.Disable();
        if (m_character.Exists())
            CharacterManager.instance.DestroyCharacter(m_character.Owner, destroyParts: true);
        m_character = null;
        m_characterInfo.Owner.Active = false;
    }

    public void ShowBackButton(bool show) => m_backButton.Active = show;

    public bool CheckPrevState(CHARACTER_CREATE_STATE state) => prevState == state;

    /// <summary>From the classes to the characters, if there are any, and from there to the realms.</summary>
    public void OnClick_BackRealmSelect()
    {
        if (currState == CHARACTER_CREATE_STATE.Select && HasCharacters)
        {
            SetState(CHARACTER_CREATE_STATE.Slot);
            return;
        }

        UIManager.instance.GetOrNew<UI_CharacterRealm>().Owner.Active = true;
        Owner.Active = false;
    }

    /// <summary>Back to the login, to choose another server.</summary>
    public void OnClick_BackIntro()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.ITEM_CHANGETICKET_MSG_20);
        if (box.Exists())
            box.OnOK = UserDataStorage.AccountInfo.Value.Logout;
    }

    public override bool OnDownBackButton()
    {
        if (!m_backButton.Active)
            return false;

        OnClick_BackRealmSelect();
        return true;
    }

    protected override void WhenEnabled()
    {
        m_txtServerName.Text = GameApp.LoginInfos.SelectedLoginServerName;
        CharacterManager.instance.CharacterObjectDataList.AddListenerDelegate(OnCharactersChanged, getValue: false);
        SelectedRealmIndex = UIPage_CreateCharacter.VisibleRealmIndex;
        if (SelectedRealmIndex <= 0)
            return;

        RealmStage.Show(SelectedRealmIndex);
        SetState(CHARACTER_CREATE_STATE.Slot);
    }

    protected override void WhenDisabled()
    {
        if (CharacterManager.instance.Exists())
            CharacterManager.instance.CharacterObjectDataList.RemoveListenerDelegate(OnCharactersChanged);
        HideAllCharacter();
        currState = CHARACTER_CREATE_STATE.None;
    }

    /// <summary>The server tells of a realm's characters after it has selected the realm.</summary>
    private void OnCharactersChanged(CharacterObjectDataListImpl characters, ParameterType parameter)
    {
        if (HasCharacters && currState is CHARACTER_CREATE_STATE.Slot or CHARACTER_CREATE_STATE.Select)
            SetState(CHARACTER_CREATE_STATE.Slot);
    }

    private void ShowOnStage(CharacterObjectData data)
    {
        var stage = Main_CreateCharacter.Instance;
        var old = m_character;
        m_character = CharacterManager.instance.CreateCharacter(data, CharacterTypes.Preview, highQualityModel: true, loadPartyObj: false);
        if (old.Exists())
            CharacterManager.instance.DestroyCharacter(old.Owner, destroyParts: true);
        var place = stage.Locations.GetCharacterLocation(SelectedRealmIndex);
        if (!m_character.Exists() || !place.Exists())
            return;

        (m_character.Owner.Position, m_character.Owner.Rotation) = (place.Position, place.Rotation);
        CameraController.instance.API_StartMovieSceneMode(CameraController.MovieSceneModeType.CharacterCreate);
        var container = CameraController.instance.Owner;
        UIManager.instance.PreviewSystem.Enable(
            m_character.Owner, container, container, stage.PreviewStyles.GetPreviewStyle(SelectedCharacterIndex) ?? new PreviewStyles());
    }
}
