/*
 * Asks for a name, buys the character with it and enters the game. UpdateView hooks the name
 * window: an accepted name goes through SelectRealm to Create, and giving up goes to GoBack.
 * Create's request is answered through two static callbacks of PacketFlow_Login, either OnCreated
 * or GoBack.
 */
using Engine;

/// <summary>The looks of a new character, and then its name. Only the name is asked yet.</summary>
public partial class UI_CharacterCustom : UIPopup
{
    public UI_CharacterCreate_Character? m_uICharacterCreate { get; private set; }

    /// <summary>
    /// SetUICharacterCreate has to come first, since GoBack reaches the window through that panel.
    /// </summary>
    private UI_CharacterCreate Window => m_uICharacterCreate!.m_parent;

    public void SetUICharacterCreate(UI_CharacterCreate_Character panel, int outfit) => m_uICharacterCreate = panel;

    public void UpdateView(CharacterObject figure, int realm, int characterIndex)
    {
        var question = UIManager.instance.GetOrNew<UI_EnterName>();
        question.ShowAlertText(UserDataStorage.AccountInfo.Value.RealmInfos.IndexAtRealmIndex(realm) < 0);
        question.OnClosing.Add(() => UI_CharacterCreate_Realm.SelectRealm(realm, () => Create(characterIndex, question.SelectedName)));
        question.OnESCClosing.Add(GoBack);
    }

    private void GoBack()
    {
        SetActiveObject(false);
        Window.Owner.Active = true;
        Window.SetState(CHARACTER_CREATE_STATE.Select);
    }

    /// <summary>
    /// The callbacks are set before the request goes out, so that its reply finds them.
    /// </summary>
    private void Create(int characterIndex, string name)
    {
        (PacketFlow_Login.OnSCCharacterBuy, PacketFlow_Login.OnCharacterBuyFailed) = (OnCreated, GoBack);
        // The new array holds only zeros, so no part of the looks is chosen.
        PacketFlow_Login.CS_CharacterBuy((uint)characterIndex, new ushort[(int)E_CHARACTER_FORM.MAX], name);
    }

    private static void OnCreated(SC_CharacterBuy reply)
    {
        (PacketFlow_Login.OnSCCharacterBuy, PacketFlow_Login.OnCharacterBuyFailed) = (null, null);
        CharacterManager.instance.OnSA_CharacterBuy(reply);
        UI_CharacterCreate_Character.ForgetLastCharacter();
        PresetHandler.SetPresetIndex(-1, forceUpdate: true);
        PresetHandler.ReadPresetCharInfo(null);
        PacketFlow_Login.CS_CharacterSelect(reply.invenCharacter.charNo);
    }
}
