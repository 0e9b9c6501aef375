// The name, and the requests that make the character.
public sealed partial class UI_CharacterCustom
{
    private const string NameLock = ScreenLockKeys.LOAD_ENTERNAME_UI;

    public void btnOk_Click()
    {
        // Switched off before the name window starts to load, so a second press cannot open
        // another. AllowOk switches it on again when the lock runs out or the player leaves the
        // window with ESC.
        m_Buttons.ButtonOK.Enabled = false;
        var hasRealm = UserDataStorage.AccountInfo.Value.RealmInfos.IndexAtRealmIndex(m_SelectedRealmIndex) >= 0;
        UI_ScreenLock.Lock(NameLock, UI_ScreenLock.DEFUALT_MAX_WAIT_TIME, AllowOk, UI_ScreenLock.LockMessageTypes.Normal);
        UIManager.instance.NewAsync<UI_EnterName>(nameof(UI_EnterName), (_, screen) =>
        {
            UI_ScreenLock.Unlock(NameLock);
            var question = (UI_EnterName)screen;
            // This window may have gone while the other was loading; then nobody is left to take
            // the name.
            if (!Owner.IsLive)
            {
                question.Close();
                return;
            }

            question.ShowAlertText(!hasRealm);
            question.OnClosing.Add(() =>
            {
                // An empty name means that none was chosen, and nothing is sent.
                if (question.SelectedName != "")
                    CreateCharacter(question.SelectedName);
            });
            question.OnESCClosing.Add(AllowOk);
        });
    }

    public void CreateCharacter(string nickname)
    {
        DoCreateCharacter = true;
        // Takes one value per part, in the order of Parts. A selected index of 0 is replaced by
        // the part's default, while a 3, say, is sent as 3.
        var looks = Array.ConvertAll(Parts, part => (ushort)(GetSelectedIndex(part) is not 0 and var chosen ? chosen : DefaultOf(part)));
        if (CharacterManager.instance.GetCharacterCountByRealmIndex(m_SelectedRealmIndex) < 1)
            Configuration.PrologueRealm = 0;

        // Both ways end in Send_BuyCharacter; the second first has the server select the realm.
        if (UserDataStorage.AccountInfo.Value.LastRealmIndexFromServer == m_SelectedRealmIndex)
            Send_BuyCharacter(m_SelectedCharacterIndex, looks, nickname);
        else
            Send_SelectRealm(m_SelectedRealmIndex, m_SelectedCharacterIndex, looks, nickname);
    }

    /// <summary>After a refusal the login leads back to the title.</summary>
    public void Send_SelectRealm(int realm, int characterIndex, ushort[] looks, string nickname) =>
        UI_CharacterCreate_Realm.SelectRealm(realm, () => Send_BuyCharacter(characterIndex, looks, nickname), LetChooseAgain);

    public void Send_BuyCharacter(int characterIndex, ushort[] looks, string nickname)
    {
        // Noted before the answer, and written again in OnCreated from the class that the server
        // reports.
        UserDataStorage.AccountLocalInfo.LastPlayCharacterIndex = characterIndex;

        // In place of those of an attempt that failed: one reply makes one character.
        (PacketFlow_Login.OnSCCharacterBuy, PacketFlow_Login.OnCharacterBuyFailed) = (OnCreated, LetChooseAgain);
        // Sent only after both handlers are in place, so that no answer can come too early for
        // them.
        PacketFlow_Login.CS_CharacterBuy((uint)characterIndex, looks, nickname);
    }

    private void OnCreated(SC_CharacterBuy reply)
    {
        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_CHRMAKE_COMP);
        TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_CHRMAKE_COMP);
        // Must come before ShowCharacters is attached further down, because it detaches that
        // handler as well.
        StopWaiting();
        // The character is recorded before the check whether this window still lives, so it is
        // known even if the player has left.
        CharacterManager.instance.OnSA_CharacterBuy(reply);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        if (!Owner.IsLive)
        {
            // He has gone back meanwhile, and finds it in its slot.
            return;
        }

        UserDataStorage.AccountLocalInfo.LastPlayCharacterIndex = (int)reply.invenCharacter.charIndex;
        UI_CharacterCreate_Character.ForgetLastCharacter();
        PresetHandler.SetPresetIndex(-1, forceUpdate: true);
        PresetHandler.ReadPresetCharInfo(null);
        // Attached before the selection starts, so a timeout there finds its way back to the
        // slots.
        PacketFlow_Login.OnCSCharacterSelectTimeout += ShowCharacters;
        Co_IsPrologueCharacterSelect(reply.invenCharacter.charNo);
    }

    /// <summary>The new character was not let into the game: it can be chosen like any other.</summary>
    private void ShowCharacters()
    {
        // Also detaches this very handler, so a later timeout of another selection does not lead
        // here.
        StopWaiting();
        GoBack(CHARACTER_CREATE_STATE.Slot);
    }

    private void AllowOk() => m_Buttons.ButtonOK.Enabled = true;

    /// <summary>No character was made, or the answer takes long. A late one still counts.</summary>
    private void LetChooseAgain()
    {
        // Leaves the reply handlers attached, which is how a late answer still reaches OnCreated.
        DoCreateCharacter = false;
        AllowOk();
    }

    private void StopWaiting()
    {
        // Removing a handler that is not attached does nothing, so this can be called at any
        // stage.
        PacketFlow_Login.OnSCCharacterBuy -= OnCreated;
        PacketFlow_Login.OnCharacterBuyFailed -= LetChooseAgain;
        PacketFlow_Login.OnCSCharacterSelectTimeout -= ShowCharacters;
    }
}
