using System.Globalization;
using Engine;

/// <summary>The right side of the window: what there is to know of a character or a class, and the way into the game.</summary>
public sealed class UI_CharacterCreate_Character : UIBase
{
    public Image m_imgJob;
    public Label m_txtName;
    public Label m_txtBoxJob;
    public Label m_txtBoxDescription;
    public Label m_CharacterWeapon;

    /// <summary>Of a character that there is already.</summary>
    public SceneObject m_statusPanel;
    public Label m_txtBoxStatusAttack;
    public Label m_txtBoxStatusDefence;
    public Label m_txtConnectInfo;

    public Button m_btnSelect;
    public Button m_btnCreate;

    public UI_CharacterCreate m_parent { get; set; } = null!;

    /// <summary>What a new character of the class will be.</summary>
    public static CharacterObjectData Newcomer(int characterIndex)
    {
        var data = new CharacterObjectData();
        data.SetTableData(CharacterDataTable.instance.GetItemFromPool(characterIndex));
        data.SetCharacterStatusData(CharacterStatusDataTable.instance.GetItem(characterIndex, 1), showLevelupNow: false);
        return data;
    }

    public void Show(CharacterObjectData character, bool isCreated)
    {
        Owner.Active = true;
        m_imgJob.Sprite = GameResourceManager.instance.GetSpriteFromPool(character.IconClassEmblem);
        m_txtName.Text = isCreated ? character.CharacterNick : character.Name;
        m_txtBoxJob.Text = isCreated ? $"Lv{character.Level}  {character.Name}" : "";
        m_txtBoxDescription.Text = character.Record?.Description ?? "";
        m_CharacterWeapon.Text = character.Record?.Weapon ?? "";
        m_statusPanel.Active = isCreated;
        character.UpdateTotalStatus();
        m_txtBoxStatusAttack.Text = character.TotalAttack.ToString("#,##0", CultureInfo.InvariantCulture);
        m_txtBoxStatusDefence.Text = character.TotalDefence.ToString("#,##0", CultureInfo.InvariantCulture);
        m_txtConnectInfo.Text = SceneDataTable.instance.Get((int)character.LastFieldMapIndex)?.SceneName ?? "–";

        m_btnCreate.Owner.Active = !isCreated;
        m_btnSelect.Owner.Active = isCreated;
        m_btnSelect.Interactable = !m_parent.m_realmInfo.IsUnableCharacter;
    }

    /// <summary>Enters the game.</summary>
    public void OnClick_Select()
    {
        var character = m_parent.m_realmInfo.SelectedCharacterNumber;
        m_btnSelect.Interactable = false;
        UI_CharacterCreate_Realm.SelectRealm(m_parent.SelectedRealmIndex, () => PacketFlow_Login.CS_CharacterSelect(character));
    }

    /// <summary>Asks for a name; with it the character is made, and enters the game.</summary>
    public void OnClick_Create()
    {
        var (realm, characterIndex) = (m_parent.SelectedRealmIndex, m_parent.SelectedCharacterIndex);
        m_parent.SetState(CHARACTER_CREATE_STATE.Custom);
        var question = UIManager.instance.GetOrNew<UI_EnterName>();
        question.ShowAlertText(UserDataStorage.AccountInfo.Value.RealmInfos.IndexAtRealmIndex(realm) < 0);
        question.OnClosing.Add(() => UI_CharacterCreate_Realm.SelectRealm(realm, () => Create(characterIndex, question.SelectedName)));
        question.OnESCClosing.Add(() => m_parent.SetState(CHARACTER_CREATE_STATE.Select));
    }

    protected override void WhenEnabled() => PacketFlow_Login.OnCSCharacterSelectTimeout += AllowSelect;

    protected override void WhenDisabled() => PacketFlow_Login.OnCSCharacterSelectTimeout -= AllowSelect;

    private void AllowSelect() => m_btnSelect.Interactable = true;

    private static void Create(int characterIndex, string name)
    {
        PacketFlow_Login.OnSCCharacterBuy = OnCreated;
        PacketFlow_Login.CS_CharacterBuy((uint)characterIndex, new ushort[(int)E_CHARACTER_FORM.MAX], name);
    }

    private static void OnCreated(SC_CharacterBuy reply)
    {
        PacketFlow_Login.OnSCCharacterBuy -= OnCreated;
        CharacterManager.instance.OnSA_CharacterBuy(reply);
        PresetHandler.SetPresetIndex(-1, forceUpdate: true);
        PacketFlow_Login.CS_CharacterSelect(reply.invenCharacter.charNo);
    }
}
