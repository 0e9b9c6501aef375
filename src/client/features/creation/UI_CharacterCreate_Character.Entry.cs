/*
 * Leads from the preview either into the game with an existing character or on to the
 * customisation screen with a new one. Entering disables the select button and hands the realm two
 * callbacks: one sends the selection, the other frees the button again. Creating first turns a
 * transformed figure back and falls back to the root class, because customisation receives the
 * figure of that class.
 */
using Engine;

// The ways on: into the game with a character, or to the looks and the name of a new one.
public sealed partial class UI_CharacterCreate_Character
{
    /// <summary>The figure goes on being previewed by the screen that takes over.</summary>
    private bool m_doNotDiablePrevewSystem;

    /// <summary>What the features still know of the character that was played last.</summary>
    public static void ForgetLastCharacter()
    {
        ShopManager.instance.ClearPurchaseLimitInfo();
        GuildManager.instance.ClearGuildInfo();
        CharacterTitleDataTable.instance.ClearInGameDatas();
        IndicatorManager.RankIndicatorInformation.ClearRewards();
        PlazaManager.instance.ClearPlazaInfo();
    }

    public void OnClick_Select()
    {
        StopAllSoundFromCharacter(m_parent.SelectedCharacterIndex, m_parent.SelectedCharacterNumber);
        m_btnSelect.Interactable = false;
        UI_CharacterCreate_Realm.SelectRealm(m_parent.SelectedRealmIndex, Send_SelectCharacter, PacketFlowLogin_CSCharacterSelectTimeout);
    }

    public void OnClick_Create()
    {
        // A press is dropped while a skill is being shown or a screen lock is loaded, because the
        // figure may still be changing.
        if (IsOnSkillAnimation || UIManager.instance.GetLoadedUI<UI_ScreenLock>().Exists())
            return;

        // Goes through the setter so that the figure is turned back before another class is
        // selected below.
        IsAwakenTransformation = false;
        var root = CharacterDataTable.instance.GetRootCharacterIndex(m_parent.SelectedCharacterIndex);
        if (root != 0 && root != m_parent.SelectedCharacterIndex)
            OnClickCharacterDataButton(root, awaken: false);
        ResetSkillCooltimeUI();
        // With a root of 0 the figure is not looked up; both cases end in the same notice, before
        // anything on this screen has been changed over.
        if (root == 0 || Model.GetCharacterObject(root, Model.NoCharacter) is var figure && !figure.Exists())
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_CharacterCreate_02);
            return;
        }

        // Set before the owner is deactivated, so code that runs on deactivation already finds it.
        m_doNotDiablePrevewSystem = true;
        m_parent.Owner.Active = false;
        StopAllSoundFromCharacter(root, Model.NoCharacter);
        var looks = UIManager.instance.GetOrNew<UI_CharacterCustom>();
        looks.SetUICharacterCreate(this, m_lastPreviewIndex);
        looks.SetActiveObject(true);
        looks.UpdateView(figure, m_parent.SelectedRealmIndex, root);
        m_parent.SetState(CHARACTER_CREATE_STATE.Custom);
        SetStandIdleTrigger(figure);
        m_parent.HideCharacterObjects(root, Model.NoCharacter);
    }

    private void Send_SelectCharacter()
    {
        PartyManager.instance.ClearSimplePartyList();
        var number = m_parent.SelectedCharacterNumber;
        var account = UserDataStorage.AccountInfo.Value;
        // The character is already the one in play, so the lobby is reopened and no selection
        // packet is sent.
        if (account.SelectedCharacter is not null && account.SelectedCharacterNumber == number)
        {
            SceneManager.instance.BackToLobby(UIPageBase.UIPageType.UIPage_Lobby);
            return;
        }

        var character = CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(number);
        IndicatorManager.EquipIndicatorInformation.ReCalcUsableBoxItemPerTabInfo(character);
        UserDataStorage.AccountLocalInfo.LastPlayCharacterIndex = m_parent.SelectedCharacterIndex;
        // Cleared before the packet goes out, so data arriving for the new character does not mix
        // with that of the last one.
        ForgetLastCharacter();
        PresetHandler.ReadPresetCharInfo(character);
        PacketFlow_Login.CS_CharacterSelect(number);
        if (!AssetBundleCollector.instance.IsTutorialAssetBundle)
            OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_MAINGAME_STA);
    }

    /// <summary>No answer came, or the character was not let into the world.</summary>
    private void PacketFlowLogin_CSCharacterSelectTimeout() => m_btnSelect.Interactable = true;
}
