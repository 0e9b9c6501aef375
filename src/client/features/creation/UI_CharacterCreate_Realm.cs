using Engine;

/// <summary>The left side of the window: the characters of the realm, or its classes, and what there is to know of the realm.</summary>
public sealed partial class UI_CharacterCreate_Realm : UIBase
{
    public UI_CharacterCreate_RealmElement[] m_realms = [];

    /// <summary>The realm takes no new characters.</summary>
    public SceneObject m_serverLimit;
    public SceneObject m_serverRecommend;

    /// <summary>Keeps touches from the empty stage behind an introduction.</summary>
    public SceneObject m_aboutReamlBgRaycast;

    /// <summary>The introduction of each realm.</summary>
    [KeyedBy(typeof(E_REALM))] public SceneObject?[] m_aboutRealms = [];
    public Button m_btnCharacterDelete;
    public Button m_btnCharacterDeleteCancel;

    /// <summary>The selected character is banned.</summary>
    public SceneObject m_limitAlert;

    /// <summary>The selected character will be deleted.</summary>
    public SceneObject m_deleteAlert;
    public Label m_txtDeleteReserve;

    private UserCreateStatus m_createInfo;
    private CharacterUiOrderInfo? m_selected;

    public UI_CharacterCreate m_parent { get; set; } = null!;

    /// <summary>−1 for none.</summary>
    public long SelectedCharacterNumber => m_selected?.charNo ?? UI_CharacterCreate.INVALID_INDEX;
    public long PrevSelectedCharacterNumber { get; private set; } = UI_CharacterCreate.INVALID_INDEX;

    public bool IsBlockedCharacter => m_selected is { restrictionBlocked: true };
    public bool IsDeleteReservedCharacter => m_selected is { deleteReserved: true };
    public bool IsOverCountCharacter => m_selected is { uiOrder: > UI_CharacterCreate.MAX_SLOT_COUNT };

    /// <summary>It can be seen but not played.</summary>
    public bool IsUnableCharacter => IsBlockedCharacter || IsDeleteReservedCharacter || IsOverCountCharacter;

    public UserCreateStatus CreateInfo => m_createInfo;

    /// <summary>The realm is introduced, as the player has nobody there yet.</summary>
    public bool IsAboutRealmMode { get; private set; }

    /// <summary>The server gives something for a beginning in the realm that needs players.</summary>
    public static bool HasRecommendReward => RecommendReward > 0;

    private static int RecommendReward => CommonConfigDataTable.instance.FindIntValue("RecommendRealmRewardPkg", 0);
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private UI_CharacterCreate_RealmElement? CurrentRealmElement => m_realms.ElementAtOrDefault(m_parent.SelectedRealmIndex - 1);

    /// <summary>Shows what a new character of the recommended realm gets.</summary>
    public static void ShowRecommendReward(int realm)
    {
        if (HasRecommendReward)
            UIManager.instance.GetOrNew<UI_ServerRecommendReward_Popup>().InitRecommandRealmPopup(RecommendReward, realm);
    }

    /// <summary>Has the server work on a realm from now on, unless it does so already; a refusal leads back to the title.</summary>
    /// <param name="onTimeOver">Called when it does not answer.</param>
    public static void SelectRealm(int realm, Action then, Action? onTimeOver = null)
    {
        if (Account.LastRealmIndexFromServer == realm)
            then();
        else
            AskForRealm(realm, then, onTimeOver);
    }

    /// <inheritdoc cref="SelectRealm"/>
    public static void AskForRealm(int realm, Action then, Action? onTimeOver = null)
    {
        // In place of whoever got no answer.
        PacketFlow_Login.OnSCSelectUserRealm = OnSelected;
        PacketLock<CS_SelectUserRealm>.OnTimeOver = onTimeOver;
        PacketFlow_Login.CS_SelectRealmInfo((byte)realm);

        void OnSelected(SC_SelectUserRealm reply)
        {
            PacketFlow_Login.OnSCSelectUserRealm -= OnSelected;
            PacketLock<CS_SelectUserRealm>.OnTimeOver = null;
            if (reply.eResult == E_RESULT.SUCCESSED)
                then();
        }
    }

    public void Initialize()
    {
        foreach (var realm in m_realms)
            realm.Initialize(this);
        TickingManager.Tick_1Sec += UpdateDeleteExpire;
    }

    public void Release()
    {
        TickingManager.Tick_1Sec -= UpdateDeleteExpire;
        if (IsAboutRealmMode)
            Gestures.Enabled = true;
    }

    public void UpdateRealm()
    {
        foreach (var realm in m_realms)
            realm.ActiveOnOff();
        UpdateButtonImage();
        UpdateRealmInfo();
    }

    public void UpdateRealmInfo()
    {
        m_createInfo = UIManager.instance.CharacterCreateRealmStatus.GetValueOrDefault(m_parent.SelectedRealmIndex);
        m_serverLimit.Active = m_createInfo == UserCreateStatus.RESTRICTED;
        m_serverRecommend.Active = m_createInfo == UserCreateStatus.RECOMMENDED && HasRecommendReward;
    }

    public void RealmStateProcess(CHARACTER_CREATE_STATE state)
    {
        if (CurrentRealmElement is var realm && !realm.Exists())
            return;

        realm.SwitchContent(state);
        m_limitAlert.Active = m_deleteAlert.Active = m_btnCharacterDelete.Owner.Active = m_btnCharacterDeleteCancel.Owner.Active = false;
        if (state == CHARACTER_CREATE_STATE.Slot)
        {
            m_parent.UpdateView_Camera(m_parent.SelectedRealmIndex);
            var isEmpty = UI_CharacterCreate_RealmElement.Characters.Count == 0;
            m_parent.ShowBackButton(isEmpty);
            if (isEmpty)
                ShowAboutRealm();
            else
                realm.SelectFirstSlotCharacter();
        }
        else
        {
            HideAboutRealm();
            if (state == CHARACTER_CREATE_STATE.Select)
                ShowClasses();
        }
        UpdateRealm();
    }

    /// <summary>Marks the class, or the one that it grew from.</summary>
    public void UpdateRealmSelect(int characterIndex)
    {
        if (CurrentRealmElement is var realm && realm.Exists())
            realm.UpdateButtonSelected(characterIndex);
    }

    public void UpdateButtonImage()
    {
        if (CurrentRealmElement is var realm && realm.Exists())
            realm.UpdateButtonImage(m_parent.SelectedCharacterIndex);
    }

    public void SlotCharacterClick(CharacterUiOrderInfo? character)
    {
        if (m_parent.CharacterInfo.IsOnSkillAnimation)
            return;

        m_parent.CharacterInfo.IsAwakenTransformation = false;
        Select(character);
        foreach (var realm in m_realms)
            realm.UpdateSlotSelectObject();
        m_parent.CharacterInfo.ResetSkillCooltimeUI();
        HideAboutRealm();
        m_btnCharacterDelete.Owner.Active = character is { deleteReserved: false };
        m_btnCharacterDeleteCancel.Owner.Active = m_deleteAlert.Active = IsDeleteReservedCharacter;
        m_limitAlert.Active = IsBlockedCharacter && !IsDeleteReservedCharacter;
        UpdateDeleteExpire();
        m_parent.SlotCharacterClick(character);
    }

    public void CreateCharacterClick(int realm, int characterIndex)
    {
        if (m_parent.CharacterInfo.IsOnSkillAnimation)
            return;

        m_parent.CharacterInfo.IsAwakenTransformation = false;
        HideAboutRealm();
        m_parent.CreateCharacterClick(realm, characterIndex, awaken: false);
    }

    /// <summary>Goes over to the other realm. One that the server has told of since the login needs no question.</summary>
    public void OnClick_ChangeRealm()
    {
        if (m_parent.CharacterInfo.IsOnSkillAnimation)
            return;

        m_parent.CharacterInfo.IsAwakenTransformation = false;
        var other = m_parent.SelectedRealmIndex == SystemDefine.RealmID.Realm1 ? SystemDefine.RealmID.Realm2 : SystemDefine.RealmID.Realm1;
        if (!Account.IsCachedRealmIndex(other))
        {
            SelectRealm(other, () => ChangeRealm(other));
            return;
        }
        Account.SetSelectedRealm(other);
        ChangeRealm(other);
    }

    public void OnClick_ShowRecommendReward() => ShowRecommendReward(m_parent.SelectedRealmIndex);

    public void OnClickCharactersEffect() => UIManager.instance.GetOrNewAsync<UI_CharacterEffect>();

    public void ChangeRealm(int realm)
    {
        UIPage_CreateCharacter.VisibleRealmIndex = realm;
        Select(null);
        m_parent.CharacterInfo.StopAllSoundFromCharacter(m_parent.SelectedCharacterIndex, PrevSelectedCharacterNumber);
        m_parent.Owner.Active = false;
        m_parent.Owner.Active = true;
    }

    public void ShowAboutRealm()
    {
        if (IsAboutRealmMode)
            return;

        Select(null);
        SetAboutRealm(true);
        m_parent.CharacterInfo.SetActiveCharacterInfo(false);
        m_parent.HideAllCharacter();
        UI_CharacterCreate_Character.PlaceListener(m_parent.SelectedRealmIndex);
    }

    public void HideAboutRealm()
    {
        if (IsAboutRealmMode)
            SetAboutRealm(false);
    }

    private void SetAboutRealm(bool show)
    {
        IsAboutRealmMode = m_aboutReamlBgRaycast.Active = show;
        Gestures.Enabled = !show;
        for (var realm = 0; realm < m_aboutRealms.Length; realm++)
            m_aboutRealms[realm].ShowIf(show && realm == m_parent.SelectedRealmIndex);
    }

    private void Select(CharacterUiOrderInfo? character) => (PrevSelectedCharacterNumber, m_selected) = (SelectedCharacterNumber, character);

    private void ShowClasses()
    {
        Select(null);
        // Whoever comes back from the looks of a class keeps it.
        if (!m_parent.CheckPrevState(CHARACTER_CREATE_STATE.Custom))
            m_parent.SelectDefaultCharacter();
        m_parent.UpdateView(force: true);
        m_parent.ShowBackButton(true);
    }
}
