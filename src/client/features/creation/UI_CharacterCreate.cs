using System.Collections;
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
public sealed partial class UI_CharacterCreate : UIPopup
{
    public const int INVALID_INDEX = -1;

    /// <summary>Characters that a player can have in a realm and play.</summary>
    public const int MAX_SLOT_COUNT = 6;

    private const float FlashSeconds = 0.08f, FlashHoldSeconds = 0.26f, FlashFadeSeconds = 0.12f;

    private CHARACTER_CREATE_STATE prevState, currState;

    public UI_CharacterCreate_Realm m_realmInfo;
    public UI_CharacterCreate_Character m_characterInfo;

    /// <summary>Flashes when the realm changes.</summary>
    public ImageFader m_fader;
    public SceneObject m_backButton;

    /// <summary>On the button that leads back to the servers.</summary>
    public Label m_txtServerName;
    public SceneObject m_DeleteAccount;

    public int SelectedRealmIndex { get; private set; } = INVALID_INDEX;

    /// <summary>The class that stands on the stage.</summary>
    public int SelectedCharacterIndex { get; private set; } = INVALID_INDEX;

    public CHARACTER_CREATE_STATE State => currState;
    public UI_CharacterCreate_Realm RealmInfo => m_realmInfo;
    public UI_CharacterCreate_Character CharacterInfo => m_characterInfo;
    public bool IsAboutRealm => m_realmInfo.IsAboutRealmMode;
    public long SelectedCharacterNumber => m_realmInfo.SelectedCharacterNumber;

    /// <summary>Classes introduce themselves with a short film.</summary>
    public bool IsMoviePlay { get; private set; } = true;

    /// <summary>The figures of the classes and characters that were looked at.</summary>
    public Model Model { get; private set; } = null!;

    /// <summary>With the class before and the class of the chosen character.</summary>
    public XAction<int, int> OnSlotCharacterClick { get; } = new();

    public override void OnAwake()
    {
        Model = new();
        m_realmInfo.m_parent = this;
        m_characterInfo.m_parent = this;
        m_realmInfo.Initialize();
    }

    public bool CheckCurrentState(CHARACTER_CREATE_STATE state) => currState == state;

    public bool CheckPrevState(CHARACTER_CREATE_STATE state) => prevState == state;

    public void SetState(CHARACTER_CREATE_STATE state)
    {
        (prevState, currState) = (currState, state);
        m_realmInfo.RealmStateProcess(state);
        m_characterInfo.CharacterStateProcess(state);
        m_DeleteAccount.Active = IsShowDeleteAccount();
    }

    /// <summary>An empty slot leads to the classes.</summary>
    public void SlotCharacterClick(CharacterUiOrderInfo? character)
    {
        if (character is null)
        {
            SetState(CHARACTER_CREATE_STATE.Select);
            return;
        }

        var characterIndex = (int)character.characterIndex;
        OnSlotCharacterClick.DoEach(SelectedCharacterIndex, characterIndex);
        SelectedCharacterIndex = characterIndex;
        UpdateView(force: true);
    }

    /// <summary>Shows a class as a new character would begin.</summary>
    public void CreateCharacterClick(int realm, int characterIndex, bool awaken)
    {
        if (m_characterInfo.IsOnSkillAnimation)
            return;

        SelectedRealmIndex = realm;
        m_characterInfo.ResetSkillCooltimeUI();
        UpdateView(realm, characterIndex, INVALID_INDEX, force: awaken, skillAnimationOn: false);
    }

    public void UpdateView(bool force) => UpdateView(SelectedRealmIndex, SelectedCharacterIndex, SelectedCharacterNumber, force, skillAnimationOn: false);

    /// <param name="characterNumber">−1 for a class that is no character yet.</param>
    /// <param name="force">Shows it anew although it stands there already.</param>
    /// <param name="skillAnimationOn">The figure is about to show a skill.</param>
    public void UpdateView(int realm, int characterIndex, long characterNumber, bool force, bool skillAnimationOn)
    {
        var data = CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(characterNumber);
        m_characterInfo.SetCharacterPreviewData(data, characterIndex);
        BringOn(realm, characterIndex, data, skillAnimationOn);

        var classes = CharacterDataTable.instance;
        var isOtherClass = characterIndex != SelectedCharacterIndex;
        var isChanged = isOtherClass || realm != SelectedRealmIndex || force;
        var introduces = isChanged && (force || classes.GetRootCharacterIndex(characterIndex) != classes.GetRootCharacterIndex(SelectedCharacterIndex));
        if (isChanged)
            m_characterInfo.StopAllSoundFromCharacter(SelectedCharacterIndex, m_realmInfo.PrevSelectedCharacterNumber);
        if (realm != SelectedRealmIndex)
            StartRoutine(CO_FlashRealm());

        m_characterInfo.UpdateView_InfoPanels(realm, characterIndex, characterNumber);
        m_realmInfo.UpdateRealmSelect(characterIndex);
        (SelectedRealmIndex, SelectedCharacterIndex) = (realm, characterIndex);
        m_characterInfo.UpdateView_PreviewSystem(
            realm, characterIndex, characterNumber, setPreviewSystem: isOtherClass || force || skillAnimationOn, introduces && IsMoviePlay,
            skillAnimationOn, isCreated: CharacterManager.instance.IsCharacteCreated(characterNumber));
        if (isOtherClass)
        {
            m_characterInfo.UpdateSkillDesc(UI_CharacterCreate_Character.DisplaySkillType.Active, INVALID_INDEX);
            m_realmInfo.UpdateButtonImage();
        }
        Main_CreateCharacter.Instance.ShowLobbyFlags(classes.GetCharacterDataTree(characterIndex) is { Grade: < AwakenGrade.Grade_2 });
    }

    public void SelectDefaultCharacter() => SelectedCharacterIndex = SelectedRealmIndex switch
    {
        SystemDefine.RealmID.Realm1 => SystemDefine.CharacterID.Guardian,
        SystemDefine.RealmID.Realm2 => SystemDefine.CharacterID.Archer,
        _ => SelectedCharacterIndex,
    };

    public void UpdateView_Camera(int realm)
    {
        if (Model.GetRealmDataAtIndex(realm) is not null)
            RealmStage.Show(realm);
    }

    public void ShowBackButton(bool show) => m_backButton.Active = show;

    /// <summary>From the classes to the characters, and from there to the realms.</summary>
    public void OnClick_BackRealmSelect()
    {
        if (m_characterInfo.IsOnSkillAnimation)
            return;

        LatePresses.TakeAsOne();
        m_characterInfo.IsAwakenTransformation = false;
        UIManager.instance.PreviewSystem.ClearCharacterSelectEffect();
        Main_CreateCharacter.Instance.ShowLobbyFlags(true);
        if (currState == CHARACTER_CREATE_STATE.Select)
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

    public void OnClickMoviePlayMode()
    {
        LatePresses.TakeAsOne();
        m_characterInfo.m_MoviePlayOff.Active = !(IsMoviePlay = !IsMoviePlay);
    }

    public override bool OnDownBackButton()
    {
        var (movies, topBar) = (MovieSceneManager.instance, UIManager.instance.uiGameSystemTopBar);
        if (movies.Exists() && movies.CanSkip)
        {
            movies.OnClick_Skip();
        }
        else if (m_backButton.Active)
        {
            OnClick_BackRealmSelect();
        }
        else if (topBar.Exists() && topBar.Owner.IsLive)
        {
            m_characterInfo.StopAllSoundFromCharacter(SelectedCharacterIndex, SelectedCharacterNumber);
            topBar.OnClickPrevButton();
        }
        else
        {
            return false;
        }
        return true;
    }

    protected override void WhenEnabled()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.SelectCharacter1);
        WhileShown.Listen(CharacterManager.instance.CharacterObjectDataList, OnCharactersChanged);
        var realm = UIPage_CreateCharacter.VisibleRealmIndex;
        if (SelectedRealmIndex > 0 && realm > 0 && realm != SelectedRealmIndex)
            StartRoutine(CO_FlashRealm());
        SelectedRealmIndex = realm;
        m_characterInfo.Enable();
        m_realmInfo.UpdateRealm();
        if (realm > 0 && currState != CHARACTER_CREATE_STATE.Custom)
            SetState(CHARACTER_CREATE_STATE.Slot);
        m_txtServerName.Text = GameApp.LoginInfos.SelectedLoginServerName;
        m_DeleteAccount.Active = IsShowDeleteAccount();
    }

    protected override void WhenDisabled()
    {
        if (UIManager.instance.Exists())
            SetState(CHARACTER_CREATE_STATE.None);
        m_characterInfo.Disable();
    }

    protected override void WhenDestroyed()
    {
        m_realmInfo.Release();
        if (MovieSceneManager.instance is var movies && movies.Exists())
        {
            foreach (var resource in Model.MovieSceneResources.Values)
                movies.ClearPool(resource);
        }
        if (CameraController.instance is var camera && camera.Exists())
            camera.API_EndMovieSceneMode(CameraController.MovieSceneModeType.CharacterCreate);
    }

    /// <summary>The server tells of a realm's characters after it has selected the realm.</summary>
    private void OnCharactersChanged(CharacterObjectDataListImpl characters, ParameterType parameter)
    {
        if (currState == CHARACTER_CREATE_STATE.Slot && IsAboutRealm && UI_CharacterCreate_RealmElement.Characters.Count > 0)
            SetState(CHARACTER_CREATE_STATE.Slot);
    }

    private IEnumerator CO_FlashRealm()
    {
        m_fader.SetFadeToWhite(FlashSeconds, 1, 0);
        yield return Wait.While(m_fader.IsFading);
        yield return Wait.Seconds(FlashHoldSeconds);
        m_fader.SetFadeToWhiteClear(FlashFadeSeconds, 1);
        yield return Wait.While(m_fader.IsFading);
    }
}
