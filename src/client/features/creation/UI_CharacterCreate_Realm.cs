using Engine;

/// <summary>The left side of the window: the characters of the realm, or its classes.</summary>
public sealed partial class UI_CharacterCreate_Realm : UIBase
{
    /// <summary>The heading of each realm.</summary>
    [KeyedBy(typeof(E_REALM))] public SceneObject?[] m_realms = [];
    public SceneObject m_characterSlotButton;
    [Rows(typeof(UI_CharacterCreate_Slot))] public UI_ScrollViewTemplate m_scrollView;
    public SceneObject m_characterSelectButton;
    public CharacterButton[] m_characterButtons = [];
    public Button m_btnCharacterDelete;
    public Button m_btnCharacterDeleteCancel;

    /// <summary>The selected character will be deleted.</summary>
    public SceneObject m_deleteAlert;
    public Label m_txtDeleteReserve;

    private CharacterUiOrderInfo? m_selected;

    public UI_CharacterCreate m_parent { get; set; } = null!;

    /// <summary>−1 for none.</summary>
    public long SelectedCharacterNumber => m_selected?.charNo ?? UI_CharacterCreate.INVALID_INDEX;

    /// <summary>It can be seen but not played.</summary>
    public bool IsUnableCharacter =>
        m_selected is { } character && (character.deleteReserved || character.restrictionBlocked || character.uiOrder > UI_CharacterCreate.MAX_SLOT_COUNT);

    /// <summary>The server gives something for a beginning in the realm that needs players.</summary>
    public static bool HasRecommendReward => CommonConfigDataTable.instance.GetItemFromPool("RecommendRealmRewardPkg") is { IntValue: > 0 };

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public override void OnAwake()
    {
        m_scrollView.SetOnClickSlot((_, character) => SlotCharacterClick((CharacterUiOrderInfo?)character));
        Every(1, 1, UpdateDeleteExpire);
    }

    public void RealmStateProcess(CHARACTER_CREATE_STATE state)
    {
        for (var realm = 0; realm < m_realms.Length; realm++)
        {
            if (m_realms[realm] is var heading && heading.Exists())
                heading.Active = realm == m_parent.SelectedRealmIndex;
        }
        m_characterSlotButton.Active = state == CHARACTER_CREATE_STATE.Slot;
        m_characterSelectButton.Active = state == CHARACTER_CREATE_STATE.Select;
        if (state == CHARACTER_CREATE_STATE.Slot)
            ShowCharacters();
        else if (state == CHARACTER_CREATE_STATE.Select)
            ShowClasses();
    }

    /// <summary>Marks the class, or the one that it grew from.</summary>
    public void UpdateRealmSelect(int characterIndex)
    {
        var root = CharacterDataTable.instance.GetRootCharacterIndex(characterIndex);
        foreach (var button in m_characterButtons)
            button.SetSelected(button.Index == root);
    }

    public void OnClick_CharacterButton(int place) => m_parent.CreateCharacterClick(m_characterButtons[place].Index);

    /// <summary>Goes over to the other realm. One that the server has told of since the login needs no question.</summary>
    public void OnClick_ChangeRealm()
    {
        var other = (int)(m_parent.SelectedRealmIndex == (int)E_REALM.TARSK ? E_REALM.HOLLIN : E_REALM.TARSK);
        if (!Account.IsCachedRealmIndex(other))
        {
            SelectRealm(other, () => ChangeRealm(other));
            return;
        }
        Account.SetSelectedRealm(other);
        ChangeRealm(other);
    }

    /// <summary>Has the server work on a realm from now on; nothing follows when it refuses.</summary>
    public static void SelectRealm(int realm, Action then)
    {
        if (Account.LastRealmIndexFromServer == realm)
        {
            then();
            return;
        }

        // In place of whoever got no answer.
        PacketFlow_Login.OnSCSelectUserRealm = OnSelected;
        PacketFlow_Login.CS_SelectRealmInfo((byte)realm);

        void OnSelected(SC_SelectUserRealm reply)
        {
            PacketFlow_Login.OnSCSelectUserRealm -= OnSelected;
            if (reply.eResult == E_RESULT.SUCCESSED)
                then();
        }
    }

    private void ChangeRealm(int realm)
    {
        UIPage_CreateCharacter.VisibleRealmIndex = realm;
        m_parent.Owner.Active = false;
        m_parent.Owner.Active = true;
    }

    private void ShowCharacters()
    {
        var characters = Account.SelectedRealm?.CharacterOrderInfos ?? [];
        var slots = new CharacterUiOrderInfo?[Math.Max(characters.Count, UI_CharacterCreate.MAX_SLOT_COUNT)];
        characters.CopyTo(slots!);
        m_scrollView.SetData(slots);
        m_scrollView.ScrollToTop();
        m_parent.ShowBackButton(characters.Count == 0);
        if (characters.Count > 0)
            SlotCharacterClick(characters[0]);
        else
            m_parent.SetState(CHARACTER_CREATE_STATE.Select);
    }

    private void ShowClasses()
    {
        ShowSelected(null);
        m_parent.ShowBackButton(true);
        var classes = CharacterDataTable.instance.GetItemsAtRealmIndex(m_parent.SelectedRealmIndex).Where(record => record.PrecedeCharacterIndex == 0).ToArray();
        for (var i = 0; i < m_characterButtons.Length; i++)
            m_characterButtons[i].Show(classes.ElementAtOrDefault(i));
        // Whoever comes back from the looks of a class keeps it.
        var isChosen = m_parent.CheckPrevState(CHARACTER_CREATE_STATE.Custom) && m_parent.SelectedCharacterIndex != UI_CharacterCreate.INVALID_INDEX;
        if (isChosen || classes.Length > 0)
            m_parent.CreateCharacterClick(isChosen ? m_parent.SelectedCharacterIndex : classes[0].Index);
    }

    private void SlotCharacterClick(CharacterUiOrderInfo? character)
    {
        ShowSelected(character);
        m_parent.SlotCharacterClick(character);
    }

    private void ShowSelected(CharacterUiOrderInfo? character)
    {
        m_selected = character;
        m_btnCharacterDelete.Owner.Active = character is { deleteReserved: false };
        m_btnCharacterDeleteCancel.Owner.Active = m_deleteAlert.Active = character is { deleteReserved: true };
        m_scrollView.SetSelectedDataIndex(character is null ? -1 : Account.SelectedRealm!.CharacterOrderInfos.IndexOf(character));
        UpdateDeleteExpire();
    }
}
