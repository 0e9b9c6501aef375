/// <summary>What members do for their guild, and what it gives them.</summary>
public static partial class PacketFlow_Guild
{
    /// <summary>
    /// Goes out with plain Send, so no lock is taken, and Recv_SC_GuildMemberAttendanceList
    /// accordingly releases none.
    /// </summary>
    public static void Send_CS_GuildMemberAttendanceList() => Send(new CS_GuildMemberAttendanceList());

    /// <summary>
    /// LockAndSend pairs with the Unlock in Recv_SC_GuildAttend, and the lock is keyed by the
    /// request type. A request added in this style needs a reply handler that unlocks exactly the
    /// same CS_ type, or its lock stays taken.
    /// </summary>
    public static void Send_CS_GuildAttend() => PacketFlow.LockAndSend(new CS_GuildAttend());

    public static void Send_CS_GuildAttendanceReward() => PacketFlow.LockAndSend(new CS_GuildAttendanceRewardReceive());

    public static void Send_CS_GuildDonation(int gold, int relicCount) => PacketFlow.LockAndSend(new CS_GuildDonation { donationGold = gold, donationRelic = relicCount });

    public static void Send_CS_GuildDonationReward() => PacketFlow.LockAndSend(new CS_GuildDonationRewardReceive());

    /// <summary>
    /// The experience comes from the caller and is passed on unchanged; nothing is read from Guild
    /// here.
    /// </summary>
    public static void Send_CS_GuildGrowUp(int relicUseCount, long nowExp) => PacketFlow.LockAndSend(new CS_GuildGrowUp { relicUseCount = relicUseCount, nowExp = nowExp });

    public static void Send_CS_GuildBuffActive(ushort category, long nowGuildGold, long nowGuildRelicPiece) =>
        PacketFlow.LockAndSend(new CS_GuildBuffActive { category = category, nowGuildGold = nowGuildGold, nowGuildRelicPiece = nowGuildRelicPiece });

    public static void Send_CS_GuildBuffLevelUp(ushort category, ushort nowBuffLevel, long nowGuildGold, long nowGuildRelicPiece) =>
        PacketFlow.LockAndSend(new CS_GuildBuffLevelUp { category = category, nowBuffLevel = nowBuffLevel, nowGuildGold = nowGuildGold, nowGuildRelicPiece = nowGuildRelicPiece });

    public static void Send_CS_GuildMemberBuyBuff(ushort category, ushort buffLevel) => PacketFlow.LockAndSend(new CS_GuildMemberBuyBuff { category = category, buffLevel = buffLevel });

    /// <summary>
    /// Category and level are narrowed to ushort. In an unchecked build a value above 65535 would
    /// wrap, 65536 becoming 0, so table values must stay within that range.
    /// </summary>
    public static void Send_CS_GuildMemberGiftBuff(GuildBuffData buff, long targetCharNo) => PacketFlow.LockAndSend(new CS_GuildMemberGiftBuff
    {
        category = (ushort)buff.Category,
        buffLevel = (ushort)buff.BuffLevel,
        targetCharNo = targetCharNo,
    });

    public static void Send_CS_GuildMemberWeeklyRewardReceive() => PacketFlow.LockAndSend(new CS_GuildMemberWeeklyRewardReceive());

    /// <summary>
    /// A failed list is dropped without a message: the stored attendance stays as it was and the
    /// listeners are not called.
    /// </summary>
    public static void Recv_SC_GuildMemberAttendanceList(SC_GuildMemberAttendanceList reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            return;
        Guild.ResponseGuildMemberAttendanceList(reply.memberArr);
        // Raised after the list is stored, so that listeners who read Guild find the new
        // attendance.
        GuildManager.OnGuildAttendList.DoEach();
    }

    public static void Recv_SC_GuildAttend(SC_GuildAttend reply)
    {
        // The lock is released before the result is looked at, because a refusal returns early and
        // would otherwise keep the player from trying again. The other handlers of locked requests
        // here keep the same order.
        PacketLock<CS_GuildAttend>.Unlock();
        if (ShowFailure(reply.result))
            return;
        UI_BMessageBox.Show(TextEnum.GUILD_ATTENDANCE_01);
        Guild.ResponseGuildAttend();
    }

    public static void Recv_SC_GuildAttendanceReward(SC_GuildAttendanceRewardReceive reply)
    {
        PacketLock<CS_GuildAttendanceRewardReceive>.Unlock();
        if (ShowWhyNoReward(reply.result))
            return;
        // The rewards enter the inventory before anything is shown, so they do not depend on the
        // popup or on the table row looked up below.
        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        Guild.ResponseGuildAttendReward();
        // The reward level picks the table row and also fills the message. Without a row for that
        // level the popup is left out, though the reward has been booked by then.
        if (GuildAttendanceRewardDataTable.instance.GetData(reply.rewardLevel) is { } step)
            ShowPackage(step.PackageIndex, 1, TextEnum.GUILD_ATTENDANCE_02.Text(reply.rewardLevel));
    }

    public static void Recv_SC_GuildDonation(SC_GuildDonation reply)
    {
        PacketLock<CS_GuildDonation>.Unlock();
        // Only success changes the stored guild. The two expected refusals have their own texts,
        // and whatever else comes goes to ShowError.
        switch (reply.result)
        {
            case E_RESULT.SUCCESSED:
                UI_BMessageBox.Show(TextEnum.GUILD_DONATION_01.Text(reply.addDonationPoint));
                Guild.ResponseGuildDonation(reply);
                break;
            case E_RESULT.FAILED_GUILD_DOANTION_JOIN_TODAY:
                UI_BMessageBox.Show(TextEnum.GUILD_DONATION_03);
                break;
            case E_RESULT.FAILED_GUILD_DONATION_DAILY_LIMIT:
                UI_BMessageBox.Show(TextEnum.GUILD_DONATION_04);
                break;
            default:
                ShowError(reply.result);
                break;
        }
    }

    public static void Recv_SC_GuildDonationReward(SC_GuildDonationRewardReceive reply)
    {
        PacketLock<CS_GuildDonationRewardReceive>.Unlock();
        if (ShowWhyNoReward(reply.result))
            return;
        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        Guild.ResponseGuildDonationReward();
        // The count multiplies each amount of the package for display: with a rewardCount of 3, a
        // row of 50 is shown as 150. What the player really receives was taken from reply.rewards
        // above.
        ShowPackage(GuildDonationRewardDataTable.instance.GetPackageIndex(), reply.rewardCount, TextEnum.GUILD_DONATION_02.Text());
    }

    public static void Recv_SC_GuildGrowUp(SC_GuildGrowUp reply)
    {
        PacketLock<CS_GuildGrowUp>.Unlock();
        if (ShowWhyNot(reply.result))
            return;
        // The number of levels gained is the new level less the stored one: a reply with level 7
        // while Guild still holds 5 shows 2. This needs the old level to be still in place, so do
        // not store reply.level before this message is built. Nothing is stored here; the new
        // state goes to Guild through Recv_SC_GuildGrowUpDelivery.
        UI_BMessageBox.Show(reply.isLevelUp
            ? TextEnum.GUILD_GROWTH_02.Text(reply.addExp, reply.level - Guild.Guild.guildLevel)
            : TextEnum.GUILD_GROWTH_01.Text(reply.addExp));
    }

    /// <summary>The notice to all members brings the buff.</summary>
    public static void Recv_SC_GuildBuffActive(SC_GuildBuffActive reply)
    {
        PacketLock<CS_GuildBuffActive>.Unlock();
        // The returned value is not needed, as nothing follows on success.
        ShowWhyNot(reply.result);
    }

    /// <inheritdoc cref="Recv_SC_GuildBuffActive"/>
    public static void Recv_SC_GuildBuffLevelUp(SC_GuildBuffLevelUp reply)
    {
        PacketLock<CS_GuildBuffLevelUp>.Unlock();
        ShowWhyNot(reply.result);
    }

    public static void Recv_SC_GuildMemberBuyBuff(SC_GuildMemberBuyBuff reply)
    {
        PacketLock<CS_GuildMemberBuyBuff>.Unlock();
        if (ShowWhyNot(reply.result))
            return;
        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        // The count is tested before the array is indexed, and an item that cannot be created is
        // skipped. Only the first item is named, even when several have arrived.
        if (reply.rewards.rewardInvenItemArrCount > 0 && InvenItemClient.Create(reply.rewards.rewardInvenItemArr[0].invenItem) is { } item)
            UI_BMessageLine.Show(TextEnum.MESSAGE_PacketFlow_Shop_02.Text(item.Name));
        // Tested apart from the items above, so a purchase that lands partly in the bag and partly
        // in the mail shows both messages.
        if (reply.rewards.rewardToMailArrCount > 0)
            UI_BMessageBox.Show(TextEnum.GUILD_BUFF_11);
    }

    public static void Recv_SC_GuildMemberGiftBuff(SC_GuildMemberGiftBuff reply)
    {
        PacketLock<CS_GuildMemberGiftBuff>.Unlock();
        // The remaining marks are taken from the reply instead of being subtracted here, so the
        // client need not know the price. A refusal leaves the balance alone.
        if (!ShowWhyNot(reply.result))
            UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.GuildMark, reply.retGuildMark));
        // The player may have closed the box before the reply came. The balance is set above this
        // test so that it is updated in that case too.
        if (!PacketFlow.TryGetScreen<UI_BMessageBox_Present>(out var box))
            return;

        // The box gets the reply after a refusal as well, and is closed either way.
        box.OnGiftSended(reply);
        box.Close();
    }

    /// <summary>A refusal too leaves nothing to take.</summary>
    public static void Recv_SC_GuildMemberWeeklyRewardReceive(SC_GuildMemberWeeklyRewardReceive reply)
    {
        PacketLock<CS_GuildMemberWeeklyRewardReceive>.Unlock();
        if (!ShowWhyNoReward(reply.result))
        {
            UIManager.instance.GetOrNew<UI_GuildWeekReward_Popup>().UpdateView(reply);
            PacketFlow.UpdateRewardInvenResult(reply.resultReward);
        }
        // Stands outside the branch on purpose, so that it runs after success and refusal alike.
        Guild.ResponseGuildWeeklyReward();
    }

    public static void Recv_SC_GuildShareMaterial(SC_GuildShareMaterial notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            GuildManager.instance.AddGuildShareMaterialAddMsg(notice);
    }

    /// <summary>The notice to all members brings the new total.</summary>
    public static void Recv_SC_GuildActivity(SC_GuildActivity notice)
    {
    }

    public static void Recv_SC_GuildActivityDelivery(SC_GuildActivityDelivery notice)
    {
        // A character who is not among the known members gives null and is skipped; the listeners
        // are told all the same.
        Guild.GetInfo(notice.reqCharNo)?.UpdateInfo(notice);
        NotifyBoth();
    }

    /// <summary>
    /// The member who activated or raised the buff depends on this as well, since the handlers of
    /// his own replies store nothing on success.
    /// </summary>
    public static void Recv_SC_GuildBuffDelivery(SC_GuildBuffDelivery notice) => Guild.ResponseGuildBuffDelivery(notice);

    public static void Recv_SC_GuildGrowUpDelivery(SC_GuildGrowUpDelivery notice) => Guild.ResponseGuildGrowUpDelivery(notice);

    public static void Recv_SC_GuildDonationDelivery(SC_GuildDonationDelivery notice) => Guild.ResponseGuildDonationDelivery(notice);

    public static void Recv_SC_GuildResourceUseDelivery(SC_GuildResourceUseDelivery notice) => Guild.ResponseGuildResourceUseDelivery(notice);

    public static void Recv_SC_GuildResourceAddDelivery(SC_GuildResourceAddDelivery notice) => Guild.ResponseGuildResourceAddDelivery(notice);

    public static void Recv_SC_GuildShareMaterialAddDelivery(SC_GuildShareMaterialAddDelivery notice)
    {
        // The guild is updated first, so that those notified read the new values.
        Guild.SetGuild(notice);
        NotifyBoth();
    }

    /// <summary>The buyer has seen it already.</summary>
    public static void SC_ItemShopGuildReward(SC_ItemShopGuildReward notice)
    {
        // Buyers are told apart by nickname. With no character selected the right side is null, so
        // a notice that carries a name is still added.
        if (notice.buyCharNick != CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterNick)
            GuildManager.instance.AddGuildItemShopGuildRewardMsg(notice);
    }

    /// <summary>
    /// Shows a reward package in the popup, each amount multiplied by times. It only displays:
    /// callers have booked the rewards beforehand.
    /// </summary>
    private static void ShowPackage(int packageIndex, int times, string message)
    {
        var package = RewardDataTable.instance.GetRewardPackageDatas(packageIndex);
        var popup = UIManager.instance.GetOrNew<UI_RewardsPopup>();
        popup.Open();
        // An unknown package gives an empty list instead of an exception, and the popup still
        // opens with its message. A times below 1 is raised to 1, so a count of 0 shows the plain
        // amounts and not zeros.
        popup.UpdateView(
            (package ?? []).Select(row => Times(row.RewardInfoInfiltration, Math.Max(times, 1))),
            message, TextEnum.PACKETFLOW_GUILD_REWARD.Text(), "", 0);
    }

    /// <summary>
    /// Builds a new reward, so that the entry from the shared table keeps its amount and a second
    /// display does not multiply it again.
    /// </summary>
    private static RewardInformation Times(RewardInformation reward, int times) => new(reward.Type, reward.RefIndex, reward.Amount * times, reward.IsUnique);

    /// <inheritdoc cref="ShowFailure"/>
    private static bool ShowWhyNot(E_RESULT result)
    {
        // Null means that this table has no text of its own for the result, which includes
        // success. Such results go on to ShowFailure, whose answer is returned; a new
        // guild-specific refusal therefore belongs in this switch.
        TextEnum? reason = result switch
        {
            E_RESULT.FAILED_GUILD_NOT_ENOUGH_RESOURCE => TextEnum.GUILD_BUFF_06,
            E_RESULT.FAILED_GUILD_NOT_ENOUGH_LEVEL => TextEnum.GUILD_BUFF_08,
            E_RESULT.FAILED_GUILD_NOT_ENOUGH_RELIC_PIECE => TextEnum.GUILD_BUFF_05,
            E_RESULT.FAILED_GUILD_NOT_ENOUGH_GOLD => TextEnum.GUILD_BUFF_04,
            E_RESULT.FAILED_NOT_ENOUGH_GUILD_MARK => TextEnum.GUILD_BUFF_02,
            _ => null,
        };
        // Who is not allowed a buff because of his level has outgrown it.
        if (reason is not { } text)
            return ShowFailure(result == E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT ? E_RESULT.FAILED_PROHIBIT : result);
        UI_BMessageBox.Show(text);
        // True tells the caller that a refusal was shown and that it must not apply the reply.
        return true;
    }
}
