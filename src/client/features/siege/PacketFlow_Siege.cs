/// <summary>The castle war outside its battles. What the server tells goes to <see cref="CastleWarInformation"/>.</summary>
public static class PacketFlow_Siege
{
    /// <summary>
    /// Play time of every system message in this class, errors included; they are all shown with
    /// useQueue: false.
    /// </summary>
    private const float MessageSeconds = 5;

    /// <summary>The castles have arrived.</summary>
    public static XAction OnSiegeInfo { get; } = new();

    /// <summary>
    /// Read afresh from the storage on each use. The handlers change the object in place through
    /// it, so they have to call Notify afterwards for the listeners to hear of it.
    /// </summary>
    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;

    /// <summary>Gives points to a guild's siege level.</summary>
    public static void Send_CS_GuildSiegeWarPointDonation(long guildNo, long donationSiegeWarPoint) =>
        PacketFlow.LockAndSend(new CS_GuildSiegeWarPointDonation { guildNo = guildNo, donationSiegeWarPoint = (int)Math.Min(donationSiegeWarPoint, int.MaxValue) });

    /// <summary>
    /// Asks for all castles anew. Recv_SC_SiegeInfo fills in the answer castle by castle and
    /// releases the lock.
    /// </summary>
    public static void Send_CS_SiegeInfo()
    {
        // Has to come before Clear: a second call while the answer is still due would otherwise
        // empty the castle data again without a reason.
        if (PacketLock<CS_SiegeInfo>.IsLock)
            return;
        CastleWar.Clear(false);
        PacketFlow.LockAndSend(new CS_SiegeInfo());
    }

    /// <summary>
    /// The price is passed on as given, split by the caller into coin, cash and user cash. The
    /// reply only corrects the balances; the reinforcement itself comes with
    /// Recv_SC_SiegeActiveReinforceDelivery.
    /// </summary>
    public static void Send_CS_SiegeActiveReinforce(int index, int coin, int cash, int userCash) =>
        PacketFlow.LockAndSend(new CS_SiegeActiveReinforce { activeIndex = index, useCoin = coin, useCash = cash, useUserCash = userCash });

    /// <summary>
    /// Nothing is stored yet. The choice reaches the account only when
    /// Recv_SC_SiegeSelectSpecialize reports success, with the index that the server names.
    /// </summary>
    public static void Send_CS_SiegeSelectSpecialize(int specializeIndex) => PacketFlow.LockAndSend(new CS_SiegeSelectSpecialize { specializeIndex = specializeIndex });

    /// <summary>
    /// No reply of the same name releases this lock. EndBidding does, after either
    /// Recv_SC_SiegeBiddingDelivery or Recv_SC_SiegeBiddingError.
    /// </summary>
    public static void Send_CS_SiegeBidding(int siegeIndex, long guildCoin) => PacketFlow.LockAndSend(new CS_SiegeBidding { siegeIndex = siegeIndex, biddingGuildCoin = guildCoin });

    /// <summary>
    /// Names no castle, since the request has no fields to fill. Its lock ends the same way as that
    /// of a bid.
    /// </summary>
    public static void Send_CS_SiegeBiddingCancel() => PacketFlow.LockAndSend(new CS_SiegeBiddingCancel());

    /// <param name="charNo">0, without amounts, shares everything out among all members.</param>
    public static void Send_CS_GuildTaxBalanceAccounts(long charNo, long coin, long charCash)
    {
        // Amounts without a character are dropped silently. (0, 0, 0) is sent and means everybody,
        // (7, 500, 0) is sent for character 7, but (0, 500, 0) sends nothing and takes no lock.
        if (charNo != 0 || (coin == 0 && charCash == 0))
            PacketFlow.LockAndSend(new CS_GuildTaxBalanceAccounts { charNo = charNo, coin = coin, charCash = charCash });
    }

    /// <summary>
    /// Recv_SC_GuildSiegeHonorRewardReceive answers, and its reply names the schedule that the
    /// reward belongs to.
    /// </summary>
    public static void Send_CS_GuildSiegeHonorRewardReceive() => PacketFlow.LockAndSend(new CS_GuildSiegeHonorRewardReceive());

    /// <summary>
    /// On success the reply is turned into an ordinary siege join, so from there on both ways of
    /// entering run through SiegeManager.OnSiegeWarJoinReceived.
    /// </summary>
    public static void Send_CS_SiegeWarJoinCheat(int mapIndex) => PacketFlow.LockAndSend(new CS_SiegeWarJoinCheat { mapIndex = mapIndex });

    /// <summary>Two zeros call all members.</summary>
    public static void Send_CS_SiegeWarInviteMember(long targetUserNo, long targetCharNo) =>
        PacketFlow.LockAndSend(new CS_SiegeWarInviteMember { targetUserNo = targetUserNo, targetCharNo = targetCharNo });

    /// <summary>
    /// Answered by SC_JoinSiegeVisitField, the one handler here without the Recv_ prefix.
    /// </summary>
    public static void Send_CS_JoinSiegeVisitField(uint mapIndex) => PacketFlow.LockAndSend(new CS_JoinSiegeVisitField { dwMapIndex = mapIndex });

    /// <summary>
    /// The answer is a notice with another name, SC_SiegeWarHallOfFameInfoNoti; its handler
    /// releases this lock.
    /// </summary>
    public static void Send_CS_SiegeWarHallOfFameInfoReq() => PacketFlow.LockAndSend(new CS_SiegeWarHallOfFameInfoReq());

    /// <summary>
    /// Books a donation: first the remaining points, then the rewards, then the screens that show
    /// either. A failure goes to LogOnFail instead of the message that ShowError gives elsewhere.
    /// </summary>
    public static void Recv_SC_GuildSiegeWarPointDonation(SC_GuildSiegeWarPointDonation reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // The server sends what is left, not what was spent, so the balance is replaced.
            // UpdateCurrency has to run before the notification below, or listeners would read the
            // old amount.
            UserDataStorage.AccountInfo.Value.UpdateCurrency(Total(CurrencyType.SiegeWarPoint, reply.remainSiegeWarPoint));
            UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
            PacketFlow.UpdateRewardInvenResult(reply.rewards);
            GuildManager.OnGuildRewardUpdate.DoEach();
            // This method writes nothing to the castle war data, yet its listeners are told too,
            // so that views bound to it are drawn again.
            UserDataStorage.CastleWarInfo.NotifyValueChange(ParameterType.None);
            UI_BMessageBox.Show(TextEnum.Siege_OutGame_Message51);
        }
        else
            GameServerHandler.LogOnFail(reply, reply.result);
        // Stands outside the branches so that a refused donation also gives the lock back.
        PacketLock<CS_GuildSiegeWarPointDonation>.Unlock();
    }

    /// <summary>
    /// Takes over the new siege points of the player's own guild, whoever in it gave them.
    /// </summary>
    public static void Recv_SC_GuildSiegePointDelivery(SC_GuildSiegePointDelivery notice)
    {
        var guild = UserDataStorage.GuildInfo.Value;
        // Membership is tested first, so the guild's number is read only for a player who has
        // joined one. A notice about another guild is ignored.
        if (!guild.IsJoinedGuild() || guild.Guild.guildNo != notice.guildNo)
            return;
        // A total, so it replaces the old value and a repeated notice does no harm to the count.
        guild.SetSiegePoint(notice.totalGuildSiegePoint);
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
    }

    /// <summary>
    /// Stores the castles that Send_CS_SiegeInfo asked for. The reply is used without looking at a
    /// result, and an empty list still notifies, unlocks and raises OnSiegeInfo.
    /// </summary>
    public static void Recv_SC_SiegeInfo(SC_SiegeInfo reply)
    {
        foreach (var castle in reply.siegeInfoList)
            CastleWar.SetSiegeInfo(castle);
        // Comes after the loop, so listeners run once with all castles in place and not once for
        // each castle.
        Notify(withIndicator: true);
        // Released before OnSiegeInfo, so that a subscriber may call Send_CS_SiegeInfo again
        // without being turned away by its lock check.
        PacketLock<CS_SiegeInfo>.Unlock();
        OnSiegeInfo.DoEach();
    }

    /// <summary>
    /// Settles only the payment for a reinforcement. Castle war data stays untouched here, so a
    /// screen must not take this reply as the sign that the reinforcement is in place.
    /// </summary>
    public static void Recv_SC_SiegeActiveReinforce(SC_SiegeActiveReinforce reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // Four separate totals from the server. Paid and free user cash are kept apart,
            // although the request names only one amount of user cash.
            UserDataStorage.AccountInfo.Value.UpdateCurrency(
                Total(CurrencyType.CharacterCash, reply.remainCharCash), Total(CurrencyType.UserCashPaid, reply.remainUserCash),
                Total(CurrencyType.UserCashFree, reply.remainUserCashBonus), Total(CurrencyType.Gold, reply.remainCoin));
            UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        }
        else
            ShowError(reply.result);
        PacketLock<CS_SiegeActiveReinforce>.Unlock();
    }

    /// <summary>
    /// Brings a single reinforcement and refreshes the indicator, whereas Recv_SC_GuildSiegeActive
    /// hands over its whole notice and leaves the indicator alone.
    /// </summary>
    public static void Recv_SC_SiegeActiveReinforceDelivery(SC_SiegeActiveReinforceDelivery notice)
    {
        CastleWar.SetSiegeActiveInfo(notice);
        Notify(withIndicator: true);
    }

    /// <summary>
    /// Makes the chosen skill the account's own once the server agrees; a refusal changes nothing
    /// but the lock and shows the error.
    /// </summary>
    public static void Recv_SC_SiegeSelectSpecialize(SC_SiegeSelectSpecialize reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
        {
            UserDataStorage.AccountInfo.Value.UpdateSiegeSpecialize(reply.specializeIndex);
            UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
            // The choice lives in the account and not in the castle war data, so the indicator is
            // refreshed directly. Notify would also wake the castle war listeners.
            IndicatorManager.CastleWarIndicatorInformation.UpdateIndicator();
            UI_SystemMessage.Show(TextEnum.Castle_SkillChosen, useQueue: false, MessageSeconds);
        }
        else
            ShowError(reply.result);
        PacketLock<CS_SiegeSelectSpecialize>.Unlock();
    }

    /// <summary>
    /// Passes the notice on whole and tells listeners without refreshing the indicator.
    /// </summary>
    public static void Recv_SC_GuildSiegeActive(SC_GuildSiegeActive notice)
    {
        CastleWar.SetSiegeActiveInfos(notice);
        Notify();
    }

    /// <summary>
    /// Like the reinforcements, contributions come in two forms: this notice and the delivery
    /// below, each with its own setter in CastleWar.
    /// </summary>
    public static void Recv_SC_GuildSiegeContribution(SC_GuildSiegeContribution notice)
    {
        CastleWar.SetSiegeContributionInfos(notice);
        Notify();
    }

    /// <summary>
    /// Neither contribution handler refreshes the indicator.
    /// </summary>
    public static void Recv_SC_GuildSiegeContributionDelivery(SC_GuildSiegeContributionDelivery notice)
    {
        CastleWar.SetSiegeContributionInfo(notice);
        Notify();
    }

    /// <summary>A bid was made or taken back, or bidding is over.</summary>
    public static void Recv_SC_SiegeBiddingDelivery(SC_SiegeBiddingDelivery notice)
    {
        // The steps below have an order: the player is told first, then the bid is adjusted and
        // stored, then listeners and locks follow.
        var bid = notice.bidInfo;
        // The pattern covers both outcomes, so the castle test applies to either. Castle 2 with
        // FAIL_BID gives a message; castle 2 with BIDDING gives none, nor does castle 0 with
        // SUCCESSFUL_BID.
        if (bid.siegeIndex != 0 && bid.bidType is E_SIEGE_BID_STATUS.SUCCESSFUL_BID or E_SIEGE_BID_STATUS.FAIL_BID)
        {
            // The text takes the castle's name as its argument. NameOf yields an empty name if the
            // castle or its map has no row, so the message still appears.
            var result = bid.bidType == E_SIEGE_BID_STATUS.SUCCESSFUL_BID ? TextEnum.SiegeManager_17006073 : TextEnum.SiegeManager_17006074;
            UI_SystemMessage.Show(result.Text(NameOf(bid.siegeIndex)), useQueue: false, playTime: MessageSeconds);
        }
        // A bid that was taken back must not stay under its guild's name, so the number is cleared
        // before SetBidInfo stores it. 0 stands for no guild, as with a castle's owner.
        if (bid.bidType == E_SIEGE_BID_STATUS.BIDDING_CANCEL)
            bid.guildNo = 0;
        CastleWar.SetBidInfo(bid);
        Notify(withIndicator: true);
        EndBidding();
    }

    /// <summary>
    /// Stores the bid as it comes. Unlike the delivery above, it shows no result, clears no guild
    /// number and releases no lock.
    /// </summary>
    public static void Recv_SC_GuildSiegeBidInfo(SC_GuildSiegeBidInfo notice)
    {
        CastleWar.SetBidInfo(notice.bidInfo);
        Notify(withIndicator: true);
    }

    /// <summary>
    /// Attackers are kept by CastleWar; the indicator is refreshed with them.
    /// </summary>
    public static void Recv_SC_SiegeOffenceGuildInfo(SC_SiegeOffenceGuildInfo notice)
    {
        CastleWar.SetSiegeOffenceGuildInfo(notice);
        Notify(withIndicator: true);
    }

    /// <summary>
    /// Only the schedule's index is taken from the notice. It is the key under which
    /// SiegeTimeTableDataTable.Get finds the round.
    /// </summary>
    public static void Recv_SC_SiegeContentsOpen(SC_SiegeContentsOpen notice)
    {
        CastleWar.SetScheduleIndex(notice.scheduleIndex);
        Notify();
    }

    /// <summary>
    /// Answers a bid or its withdrawal. Even a successful result, which shows nothing, frees both
    /// requests.
    /// </summary>
    public static void Recv_SC_SiegeBiddingError(SC_SiegeBiddingError reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            ShowError(reply.result);
        EndBidding();
    }

    /// <summary>
    /// No balance is changed here on success; the player only gets a confirmation.
    /// </summary>
    public static void Recv_SC_GuildTaxBalanceAccounts(SC_GuildTaxBalanceAccounts reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            UI_BMessageBox.Show(TextEnum.Siege_OutGame_Message169);
        else
            ShowError(reply.result);
        PacketLock<CS_GuildTaxBalanceAccounts>.Unlock();
    }

    /// <summary>
    /// Stores the guild's reward, while the two handlers below store what concerns the member,
    /// through a setter of their own.
    /// </summary>
    public static void Recv_SC_GuildSiegeHonorReward(SC_GuildSiegeHonorReward notice)
    {
        CastleWar.SetGuildSiegeHonorRewardInfo(notice.siegeHonorRewardInfo);
        Notify(withIndicator: true);
    }

    public static void Recv_SC_GuildSiegeHonorRewardReceive(SC_GuildSiegeHonorRewardReceive reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // Noted before Notify, so that listeners and the indicator already find this schedule
            // marked as received.
            UserDataStorage.AccountLocalInfo.CastleWarHonorReward = reply.rewardInfo.scheduleIndex;
            CastleWar.SetGuildMemberSiegeHonorRewardInfo(reply.rewardInfo);
            Notify(withIndicator: true);
            // The popup needs both a defending guild and a row for its castle. If either is
            // lacking, the reward still counts as received, but nothing is shown.
            if (CastleWar.IsDefenceGuild(false) && SiegeDataTable.instance.Get(CastleWar.MyGuildCastleIndex) is { } castle)
                ShowHonorReward(castle);
        }
        else
            ShowError(reply.result);
        PacketLock<CS_GuildSiegeHonorRewardReceive>.Unlock();
    }

    /// <summary>
    /// The same data as after receiving a reward, but sent as a notice: neither the local mark nor
    /// the popup follows.
    /// </summary>
    public static void Recv_SC_GuildMemberSiegeHonorReward(SC_GuildMemberSiegeHonorReward notice)
    {
        CastleWar.SetGuildMemberSiegeHonorRewardInfo(notice.rewardInfo);
        Notify(withIndicator: true);
    }

    /// <summary>
    /// Records the pairing for the guild named in the notice. It doesn't lead to EnterCastleWarMsg,
    /// which only the invitation below calls.
    /// </summary>
    public static void Recv_SC_GuildSiegeWarMatchingInfoDelivery(SC_GuildSiegeWarMatchingInfoDelivery notice)
    {
        CastleWar.SetMatchingInfo(notice.guildNo, notice.matchingInfo, 0);
        Notify();
    }

    /// <summary>Nobody is called away from a dungeon or a battle.</summary>
    public static void Recv_SC_SiegeWarInvite(SC_SiegeWarInvite notice)
    {
        // In any other scene the invitation is dropped here and not kept for later.
        if (SceneManager.instance.IsFieldScene())
            CastleWar.EnterCastleWarMsg(notice.guildNo, notice.matchingInfo, notice.joinKeyHostUniq, server: true);
    }

    /// <summary>
    /// On success CastleWar gets the number of the character who was called, despite the name of
    /// the method that takes it.
    /// </summary>
    public static void Recv_SC_SiegeWarInviteMember(SC_SiegeWarInviteMember reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            CastleWar.Recv_SC_SiegeWarInvite(reply.targetCharNo);
        else
            ShowError(reply.result);
        PacketLock<CS_SiegeWarInviteMember>.Unlock();
    }

    /// <summary>The player has left his field for it already, so a refusal leads back there.</summary>
    public static void SC_JoinSiegeVisitField(SC_JoinSiegeVisitField reply)
    {
        // Released first, since the success branch returns early.
        PacketLock<CS_JoinSiegeVisitField>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // The common field loading gets the map before SiegeManager takes the rest of the
            // reply, in the same order as in Recv_SC_SiegeWarJoinCheat.
            ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
            SiegeManager.instance.OnSiegeVisitFieldJoinReceived(reply);
            return;
        }

        // A lack of tickets has a text of its own; every other refusal is described by the error
        // table.
        var reason = reply.result == E_RESULT.FAILED_NOT_ENOUGH_TICKET ? TextEnum.Siege_OutGame_Message179.Text() : ErrorMessageTable.instance.GetDescription(reply.result);
        HostEntry.Refuse(reason, static () => { });
    }

    /// <summary>
    /// Does not call Notify, so telling anybody about the new entries is left to CastleWar.
    /// </summary>
    public static void Recv_SC_SiegeWarHallOfFameInfoNoti(SC_SiegeWarHallOfFameInfoNoti reply)
    {
        PacketLock<CS_SiegeWarHallOfFameInfoReq>.Unlock();
        CastleWar.Recv_SC_SiegeWarHallOfFameInfoNoti(reply);
    }

    /// <summary>A refusal leads back to the field that the player has left for it.</summary>
    public static void Recv_SC_SiegeWarJoinCheat(SC_SiegeWarJoinCheat reply)
    {
        PacketLock<CS_SiegeWarJoinCheat>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
            // Repacks the reply as the one an ordinary join gets, with ruleIndex going into
            // siegeRuleIndex, so SiegeManager needs no second way in.
            SiegeManager.instance.OnSiegeWarJoinReceived(new() { result = reply.result, siegeRuleIndex = reply.ruleIndex, clientHostEntryInfo = reply.clientHostEntryInfo });
        }
        else
        {
            ShowError(reply.result);
            // The error is shown before the scene changes. The visit's refusal goes through
            // HostEntry.Refuse instead.
            SceneManager.instance.GoToPrevField();
        }
    }

    /// <summary>A castle is called like its map.</summary>
    public static string NameOf(int castle) =>
        SiegeDataTable.instance.Get(castle) is { } row && SceneDataTable.instance.Get(row.MapIndex) is { } map ? map.SceneName : "";

    /// <summary>
    /// Replaces a balance instead of adding to it: with 100 on the account and 70 reported by the
    /// server, 70 remain.
    /// </summary>
    private static CurrencyUpdateInfo Total(CurrencyType currency, long total) => new(currency, UpdateMethodTypes.Set, total);

    /// <summary>
    /// Turns a result code into the table's text. Callers use it only for results other than
    /// SUCCESSED.
    /// </summary>
    private static void ShowError(E_RESULT result) => UI_SystemMessage.Show(ErrorMessageTable.instance.GetDescription(result), useQueue: false, playTime: MessageSeconds);

    /// <summary>
    /// Has to follow a change to CastleWar, not precede it, because listeners read the object at
    /// once. SiegeSchedule is one of them and checks again whether the player may enter. The
    /// indicator is refreshed last and only on request.
    /// </summary>
    private static void Notify(bool withIndicator = false)
    {
        UserDataStorage.CastleWarInfo.NotifyValueChange(ParameterType.None);
        if (withIndicator)
            IndicatorManager.CastleWarIndicatorInformation.UpdateIndicator();
    }

    /// <summary>Two messages may answer a bid, and both requests about it.</summary>
    private static void EndBidding()
    {
        // Both are released whichever was held, so Unlock has to tolerate a request that isn't
        // locked.
        PacketLock<CS_SiegeBidding>.Unlock();
        PacketLock<CS_SiegeBiddingCancel>.Unlock();
    }

    /// <summary>
    /// The items come from the castle's table row, not from the reply, and are worked out for the
    /// character selected at that moment.
    /// </summary>
    private static void ShowHonorReward(SiegeData castle)
    {
        var rewards = RewardItem.CreateRewardItems(
            new RewardInformation(castle.RewardType, castle.RewardRefIndex, castle.RewardAmount), CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true, sorting: true);
        UIManager.instance.Open<UI_RewardsPopup>().UpdateView(rewards, "", TextEnum.Siege_OutGame_Message100.Text(), "Icon_SiegeAlarm_GeneralWar", playTime: 0);
    }
}
