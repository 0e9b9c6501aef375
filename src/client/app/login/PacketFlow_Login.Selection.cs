/*
 * Carries a character from the player's choice to a running game. CS_CharacterSelect drops some of
 * the old state, locks and sends; SC_CharacterSelect then takes one of three ways. A plain success
 * stores the character, forgets what the last one left, starts the game and fills the features
 * from the reply. SUCCESSED_NO_DIRTY only refreshes a character that is already playing, through
 * TakeAgain, and any other result leads back to the title. The friend list's flag and callback are
 * shared by request and reply, and depend on this order.
 */
using System.Globalization;
using Engine;

// The selection of a character: what every feature forgets of the last one, and takes from the reply.
public static partial class PacketFlow_Login
{
    /// <summary>
    /// Gives for example "charTblIdx 3, charLv 12". Without character data the level is null, and
    /// nothing follows "charLv ".
    /// </summary>
    private const string CharacterTexts = "charTblIdx {0}, charLv {1}";

    public static void CS_CharacterSelect(long characterNumber)
    {
        // A second press while the first waits must not clear the state again or send twice.
        if (PacketLock<CS_CharacterSelect>.IsLock)
            return;

        // In place before the lock, so that a wait that runs out always finds its handler.
        PacketLock<CS_CharacterSelect>.OnTimeOver = static () => OnCSCharacterSelectTimeout.RaiseEach();
        PacketLock<CS_CharacterSelect>.Lock(useScreenLock: true);
        PresetHandler.ReadPresetCharInfo(CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(characterNumber));
        UIPage_Visit.characterObjectData = null;
        OfferWallHandler.instance.InitPurchaseInfo();
        UserDataStorage.GrowAssignmentInfo.Clear();
        UserDataStorage.CastleWarInfo.Value.Clear(true);

        // The new character's friends may arrive before the reply, which would clear them again.
        PacketFlow_Friend.isCall_SC_FriendMemberList = true;
        // SC_CharacterSelect invokes this callback after its cleaning, so one left from an earlier
        // choice must not survive until then.
        PacketFlow_Friend.onRecv_SC_FriendMemberList = null;
        ChatManager.instance.ForgetLinesOfOthers(characterNumber);
        // Choosing the same character again keeps its burning time: with 7 selected, 7 keeps the
        // value and 9 sets it to zero.
        if (characterNumber != CharacterManager.instance.SelectedCharacterNumber.Value)
            UserDataStorage.AwakenTransformGaugeInformation.Value.AwakenTransformBurningEndServerTime = 0;
        ShopManager.instance.ClearPurchaseLimitInfo();
        NetworkManager.instance.SendToGameServer(new CS_CharacterSelect { charNo = characterNumber });
    }

    public static void SC_CharacterSelect(SC_CharacterSelect reply)
    {
        CrashReporter.instance.Log("SC_CharacterSelect");
        // Released before the result is read, so that none of the ways out below leaves the lock
        // held.
        PacketLock<CS_CharacterSelect>.Unlock();
        var account = UserDataStorage.AccountInfo.Value;
        // Has to be tested before the general check, which would take this second kind of success
        // for a failure and lead to the title.
        if (reply.eResult == E_RESULT.SUCCESSED_NO_DIRTY)
        {
            TakeAgain(account, reply);
            return;
        }
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            PacketFlow.ShowErrorAndGoIntro(reply.eResult);
            return;
        }

        account.m_fieldBossSupportInfo.m_supportAvaliableDate = UtilCode.EpochToDateTime(reply.helpToComeHereServerCoolTime);
        // When the account does not take the character, everything below is skipped: nothing is
        // forgotten and the game does not start.
        if (!account.SetSelectedCharacter(reply))
            return;

        var local = UserDataStorage.AccountLocalInfo;
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        local.OnSelectCharacter(reply.charNo);
        Configuration.LastUsedCharacterNumber = reply.charNo;
        DailyRewardManager.instance.SetDispatchRewardIndex(reply.dispatchRewardIndex);
        // Runs after the account holds the new character, but before the friend callback and
        // StartGame, so that neither begins with the last character's leftovers.
        ForgetLastCharacter();
        // Runs what was put here since the request set it to null; null means that nothing waits.
        PacketFlow_Friend.onRecv_SC_FriendMemberList?.Invoke();
        // Needs the selected character, and comes before StartGame so that a crash during the
        // start is already reported with it.
        TellCrashReporter(account);

        GameApp.instance.StartGame();
        // Without character data the level counts as 0, so that the two managers below still get a
        // number.
        var level = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level ?? 0;
        UserDataStorage.ReputationInfo.Value.SetReputation(reply.rpt, reply.rptlv, isInit: true);
        UserDataStorage.ReputationInfo.NotifyValueChange(ParameterType.None);
        OfferWallHandler.instance.SetUserCohortUserLevel(level);
        ContentLimitManager.instance.OnLevelChange(level);
        PacketFlow.Send_CS_LocalSettingUpdate(local.KillMessageIndex, local.DeadMessageIndex);

        TakeArtifacts(reply);
        TakePackages(reply);
        TakeWeekPackages(reply);
        CharacterManager.instance.AwakenChangeJobCoolTime = reply.jobChangeCoolTimeExpire;
        UserDataStorage.ConditionalPackageInfo.Value.InitConditionalPackageInfo(reply.conditionalPackageInfo);
        UserDataStorage.SoulSphereAmplifyInfo.Value.SetSoulSphereAmplifyList(reply.soulSphereEquip.slotEnchantIndexArr);
        IndicatorManager.EquipIndicatorInformation.ReCalcUsableBoxItemPerTabInfo(null);
        UIPage_Inventory.WarmupPreviewCharacter();
        PacketFlow_EternalSanctum.CS_IndunTowerOccupationRewardInfo();
        // Lowered last, when the cleaning that could have lost a friend list is over.
        PacketFlow_Friend.isCall_SC_FriendMemberList = false;
    }

    /// <summary>
    /// The character is in the game already, and the line was lost: replies that changed any of this may have gone with it. Artifacts
    /// and spheres come as the replies that a screen may still wait for, and money with <see cref="SC_ReconnectCharacterInfo"/>.
    /// </summary>
    private static void TakeAgain(AccountInformation account, SC_CharacterSelect reply)
    {
        // Who is choosing a character has left this one.
        if (account.SelectedCharacter is not { CharacterObjectData: { } character } || character.CharacterNumber != reply.charNo)
            return;

        // From here on values are only replaced: nothing is forgotten and StartGame is not called,
        // because the same character plays on.
        account.m_fieldBossSupportInfo.m_supportAvaliableDate = UtilCode.EpochToDateTime(reply.helpToComeHereServerCoolTime);
        account.TakeChoices(character, reply);
        DailyRewardManager.instance.SetDispatchRewardIndex(reply.dispatchRewardIndex);
        TakePackages(reply);
        TakeWeekPackages(reply);
        UserDataStorage.ConditionalPackageInfo.Value.InitConditionalPackageInfo(reply.conditionalPackageInfo);
        // The full selection sets this information without a notice; here the game is already
        // running, and listeners have to learn that it was replaced.
        UserDataStorage.ConditionalPackageInfo.NotifyValueChange(ParameterType.None);
    }

    /// <summary>
    /// Empties what the features keep for one character. A feature that starts to hold such state
    /// needs a line here, or the next character inherits it. TakeAgain must stay away from this
    /// method, since its character would lose live state.
    /// </summary>
    private static void ForgetLastCharacter()
    {
        LostQuestions.Forget();
        PlazaManager.instance.ClearPlazaInfo();
        AchieveManager.instance.ForgetAlarms();
        MissionManager.instance.ForgetEvents();
        RuneShopManager.instance.Clear();
        UI_Market_Alarm.Clear();
        PacketFlow.ForgetToldOfMail();
        // Zero lifts the waiting times that the last character's requests had set, so that the new
        // one need not sit them out.
        PacketFlow_Friend.NextFriendListRequestableTime = PacketFlow_Guild.NextGuildMemberInfoRequestableTime = PacketFlow_SimpleParty.NextSimplePartyListRequestableTime = 0;
        MarketManager.instance.ForgetOwnListings();
        GameApp.instance.UniqueNotificationManager.ForgetFinds();
        GuildWarManager.instance.ForgetRefusal();
        DimensionRaidManager.instance.Clear();
        // There may be no open boss. If there is one it stays, and only the reward grade is reset.
        FieldManager.instance.CurrentFieldBossOpen?.SetRewardGrade(FieldBossRewardGrade.NONE);
        TutorialManager.instance.ClearDoing();
        (UserDataStorage.BattleInfo.ChosenPlayType, UserDataStorage.BattleInfo.FieldPlayType) = (null, null);
        FieldManager.instance.ForgetPatrol();
        QuestManager.instance.OnCharacterSelected();
        UserDataStorage.RankInfo.Board.Value.Clear();
        UserDataStorage.RankInfo.Detail.Value.Clear();
        UserDataStorage.RankInfo.Total.Value.Clear();
        UserDataStorage.ArenaPvpInfo.ForgetRecord();
        UserDataStorage.ArenaColosseumInfo.ForgetRecord();
        UserDataStorage.RevengeInfo.Value.ClearForLogout();
        UserDataStorage.CraftInfo.Value.Clear();
        UserDataStorage.EternalSanctumInfo.Value.OnSelectCharacter();
        PetManager.instance.ClearPetEquipments();
        EquipDirectlyManager.instance.OnFieldLeft();
        MoonstoneManager.instance.ClearMoonstoneEquipments();

        // The server tells next what the character wears: some of it may have run out since it was last played.
        PresetHandler.SetPresetIndex(-1, forceUpdate: true);
    }

    private static void TakeArtifacts(SC_CharacterSelect reply)
    {
        // The reply lists enchanted slots only up to its count, so a slot that it leaves out would
        // otherwise keep its old level. With a count of 3, the first three entries are set and the
        // rest of the array is ignored; 0 leaves all slots cleared.
        ArtifactManager.instance.Clear();
        foreach (var slot in reply.artifactEnchantInfo.Take(reply.enchantedSlotNum))
            ArtifactManager.instance.SetSlotLevel(slot.artifactIndex, slot.slotIndex, slot.enchantLevel);
    }

    private static void TakePackages(SC_CharacterSelect reply)
    {
        var packages = SpecialPackageManager.instance;
        packages.UpdateGrowPackageInformations(reply.growthPackageRecvInfo, reply.growthPackageNum);
        packages.UpdateUltimatePackageInfomations(reply.ultimatePackageProductIndex, reply.ultimateSlotInfo, reply.ultimateRecvCount);
        packages.UpdateQuestPackageInfomations(reply.questPackageProductIndex, reply.questLastRecvIndex);
        // Update is given nothing from the reply and works from what is already stored, so it
        // stays behind the package updates.
        UserDataStorage.DailyRewardInfo.Value.Update();
        UserDataStorage.DailyRewardInfo.NotifyValueChange(ParameterType.None);
    }

    private static void TakeWeekPackages(SC_CharacterSelect reply)
    {
        // Both are zeroed first, so that a package missing from the reply does not live on. With
        // one entry, Change fills the information that belongs to its product index and the other
        // stays at zero; this also holds when TakeAgain repeats the call.
        UserDataStorage.FourWeeksPackageInfo.Value.UpdateData(0, 0, 0);
        UserDataStorage.OneWeekPackageInfo.Value.UpdateData(0, 0, 0);
        foreach (var package in reply.weeksPackageRecvInfo.Take(reply.weeksPackageNum))
            WeekPackageInformation.Change(package.productIndex, info => info.UpdateData(package.productIndex, package.purchaseEpochTime, package.lastRecvDay));
    }

    private static void TellCrashReporter(AccountInformation account)
    {
        var character = CharacterManager.instance.GetSelectedCharacterObjectData();
        var reporter = CrashReporter.instance;
        reporter.SetUserId(account.SelectedRealm?.NickName ?? "");
        // The invariant culture keeps the digits in one form, whatever language the player uses.
        reporter.SetKeyValue("Master Number", account.MasterNumber.ToString(CultureInfo.InvariantCulture));
        reporter.SetKeyValue("Select character", string.Format(CultureInfo.InvariantCulture, CharacterTexts, CharacterManager.instance.SelectedCharacterIndex.Value, character?.Level));
        reporter.SetKeyValue("Zelqo login", PlatformZelqo.ZelqoLoginSelected.ToString());
        reporter.SetKeyValue("LUMOXSN", PlatformZelqo.instance.LumoxSN);
        reporter.SetKeyValue("Login ID", Preferences.Get(SystemDefine.LOGIN_ID_DATAKEY, ""));
    }
}
