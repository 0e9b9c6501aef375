/*
 * Gives each cheat type the command that applies its successful replies to the client's stored
 * data. The CheatManager constructor calls RegisterCommands, which files every command in
 * m_dicCommand under its CheatType. For a successful reply, Apply looks the command up by the
 * reply's type and runs ReceivePacket, then the result is reported, and OnReply is raised last, so
 * its listeners find the new values in place. The commands keep no state beyond what they were
 * created with: they take their values from the reply, except for the awaken gauge, or just tell
 * other parts of the client to refresh.
 */
using static E_CHEAT_TYPE;

// What a successful reply changes in the client. For most cheats that is nothing: the server's ordinary notices come first.
public sealed partial class CheatManager
{
    /// <summary>
    /// A type may be registered just once: RegisterCommand uses Dictionary.Add, so a type listed
    /// twice throws while CheatManager is being constructed.
    /// </summary>
    private void RegisterCommands()
    {
        // These commands serve one type each and name it themselves. The ones registered below
        // serve several types and are given theirs.
        Command[] single =
        [
            new Command_Coin(), new Command_UserCash(), new Command_UserCashBonus(), new Command_Opal(), new Command_CharacterCash(),
            new Command_Honor(), new Command_ArenaCoin(), new Command_Sapphire(), new Command_CharacterRelicPiece(), new Command_CharacterGuildMark(),
            new Command_QuestClear(), new Command_GuildWarReward(), new Command_Awaken(), new Command_GuildWarRating(), new Command_ShopDisplayDiffTime(),
        ];
        foreach (var command in single)
            RegisterCommand(command);

        RegisterEach(static type => new Command_SiegeWar(type),
            CHARACTER_SIEGEWAR_POINT, GUILD_BIND_SIEGE, ADD_SIEGE_POINT, RESET_SIEGE_OFFENCE_GUILD, ADD_SIEGE_TAX, SET_SIEGE_STREAK_WIN, SIEGE_SCHEDULE_END);
        RegisterEach(static type => new Command_Character(type), CHARACTER_LV, CHARACTER_EXP);
        RegisterEach(static type => new Command_Character_Rpt(type), CHARACTER_RPTLV, CHARACTER_RPT);
        RegisterEach(static type => new Command_Rank(type), RANK_BOARD_REFRESH, RANK_BOARD_ADJUST, RANK_BOARD_DELETE, RANK_SCORE_CHANGE);
        RegisterEach(static type => new Command_Guild(type), GUILD_GOLD, GUILD_RELIC_PIECE);
        // An empty command has the same effect on a reply as no command, because Apply skips a
        // type that has none. Move a type out of this list when its reply starts to change
        // something, or it is registered twice.
        RegisterEach(static type => new Command_Empty(type),
            EVENT_ATTENDANCE_MONTH_TYPE, EVENT_ATTENDANCE_MONTH_COUNT, EVENT_ATTENDANCE_SPECIAL, CHARACTER_TICKET, ITEM_CREATE, INVEN_RESET, QUEST_RESET,
            TUTORIAL_RESET, CONFLICT_EVENT_CTRL, PARTY_BOT_TEST, VIGOR_REDUCE, VIGOR_INITRESETCOUNT, DUNGEON_CLEAR, MISSION_CLEAR, MISSION_RESET,
            ACHIEVE_CLEAR, ACHIEVE_RESET, ACHIEVE_SET_MILEAGE, HOST_CMD, GUILD_ATTEND_REWARD, GUILD_DONATION_REWARD, GUILD_LEVEL, GUILD_WAR_PRACTICE, BUFF,
            ARENA_COLOSSEUM_RANK_SCORE, GUILD_WAR_HALL_OF_FAME_ADJUST, GUILD_WAR_SEASON_RESULT_RANK, MILEAGE_SET_COUNT, ITEM_MAGIC_ENCHANT,
            ALL_EQUIP_ITEM_GROW, ARTIFACT_ENCHANT, ALL_EQUIP_RUNE_GROW, ARENA_PVP_RANK_SCORE, TOWER_CANCEL_PICK, TOWER_DO_SCHEDULE_JOB,
            TOWER_GUILD_FLOOR_CLEAR, TOWER_INITIALIZE_OCCUPATION_REWARD, TOWER_SINGLE_FLOOR_SETTING, PLAZA_YESTERDAY_RUMOR, CHARACTER_DELETE_EXPIRE_MINUTE,
            BATTLE_FIELD_TEST, BATTLE_FIELD_PLAY_TIME_ADJUST, CHARACTER_STATUS, CHARACTER_STATUS_ALL, SKILL_OPTION_REMOVE, RESET_USER_DATA_ACTIVE,
            WINGCOLLCETION_CLEAR, STATUSREWARD_ONTIME, STATUSREWARD_ELAPSEDTIME);
    }

    /// <summary>
    /// Creates a separate command for each type, since a command's type is fixed at creation and
    /// serves as its dictionary key.
    /// </summary>
    private void RegisterEach(Func<E_CHEAT_TYPE, Command> create, params ReadOnlySpan<E_CHEAT_TYPE> types)
    {
        foreach (var type in types)
            RegisterCommand(create(type));
    }

    /// <summary>Applies the successful replies of one cheat type.</summary>
    public abstract class Command(E_CHEAT_TYPE type)
    {
        /// <summary>
        /// The key in m_dicCommand. Commands shared by several types can also read it to tell them
        /// apart.
        /// </summary>
        public E_CHEAT_TYPE CheatType => type;

        /// <summary>
        /// Runs only for successful replies, so an override need not look at the result.
        /// </summary>
        public virtual void ReceivePacket(SC_Cheat packet) { }
    }

    /// <summary>
    /// Overwrites one currency with the total in the reply. With 500 gold held and a reply whose
    /// coin is 1500, the player has 1500, not 2000, and applying the same reply again changes
    /// nothing. The field that the delegate picks must lie in the struct that
    /// SC_Cheat.SerializeBody handles for this type; a struct that was not filled holds zeros, and
    /// the currency would be set to 0.
    /// </summary>
    private abstract class CurrencyCommand(E_CHEAT_TYPE type, CurrencyType currency, Func<SC_Cheat, long> total) : Command(type)
    {
        public override void ReceivePacket(SC_Cheat packet) =>
            UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(currency, UpdateMethodTypes.Set, total(packet)));
    }

    private sealed class Command_Coin() : CurrencyCommand(CHARACTER_COIN, CurrencyType.Gold, reply => reply.cheatCharMoney.coin);
    /// <summary>
    /// The user's currencies are read from cheatUserMoney and the character's from cheatCharMoney,
    /// matching the cases in SC_Cheat.SerializeBody.
    /// </summary>
    private sealed class Command_UserCash() : CurrencyCommand(USER_CASH, CurrencyType.UserCashPaid, reply => reply.cheatUserMoney.userCash);
    private sealed class Command_UserCashBonus() : CurrencyCommand(USER_CASH_BONUS, CurrencyType.UserCashFree, reply => reply.cheatUserMoney.userCashBonus);
    private sealed class Command_Opal() : CurrencyCommand(USER_OPAL, CurrencyType.Opal, reply => reply.cheatUserMoney.opal);
    private sealed class Command_CharacterCash() : CurrencyCommand(CHARACTER_CASH, CurrencyType.CharacterCash, reply => reply.cheatCharMoney.charCash);
    private sealed class Command_Honor() : CurrencyCommand(CHARACTER_HONOR, CurrencyType.HonorPoint, reply => reply.cheatCharMoney.honor);
    private sealed class Command_ArenaCoin() : CurrencyCommand(CHARACTER_ARENA_COIN, CurrencyType.ArenaCoin, reply => reply.cheatCharMoney.arenaCoin);
    private sealed class Command_Sapphire() : CurrencyCommand(CHARACTER_SAPPHIRE, CurrencyType.Sapphire, reply => reply.cheatCharMoney.sapphire);
    private sealed class Command_CharacterRelicPiece() : CurrencyCommand(CHARACTER_RELIC_PIECE, CurrencyType.RelicPiece, reply => reply.cheatCharMoney.relicPiece);
    private sealed class Command_CharacterGuildMark() : CurrencyCommand(CHARACTER_GUILD_MARK, CurrencyType.GuildMark, reply => reply.cheatCharMoney.guildMark);

    /// <summary>
    /// The currency and its total matter only for CHARACTER_SIEGEWAR_POINT. The other types change
    /// the siege itself, so they ask the server for its state again.
    /// </summary>
    private sealed class Command_SiegeWar(E_CHEAT_TYPE type) : CurrencyCommand(type, CurrencyType.SiegeWarPoint, reply => reply.cheatCharMoney.siegeWarPoint)
    {
        public override void ReceivePacket(SC_Cheat packet)
        {
            // Must return before the base call, which would overwrite the player's siege points
            // with a total that these types do not report.
            if (CheatType != CHARACTER_SIEGEWAR_POINT)
            {
                PacketFlow_Siege.Send_CS_SiegeInfo();
                return;
            }

            base.ReceivePacket(packet);
            // Comes after the update, so that listeners read the new points.
            UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        }
    }

    /// <summary>
    /// One command serves both types, because a level reply and an experience reply carry the same
    /// struct with both values.
    /// </summary>
    private sealed class Command_Character(E_CHEAT_TYPE type) : Command(type)
    {
        public override void ReceivePacket(SC_Cheat packet)
        {
            // Without a player character there is nothing to update. The reply is then ignored
            // here, but still reported.
            if (PlayerData is not { } player)
                return;

            // Experience and status are both set before AccountInfo notifies, so its listeners
            // never see the new level beside the old experience.
            player.Exp.Value = packet.cheatCharacterLv.exp;
            player.SetCharacterStatusData(PacketFlow.PrepareLevel(player, packet.cheatCharacterLv.lv), showLevelupNow: true);
            UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        }
    }

    private sealed class Command_Character_Rpt(E_CHEAT_TYPE type) : Command(type)
    {
        public override void ReceivePacket(SC_Cheat packet)
        {
            // The arguments run rpt, then rptlv, the reverse of their order in
            // CheatCharacterRptLv.
            UserDataStorage.ReputationInfo.Value.SetReputation(packet.cheatCharacterRptLv.rpt, packet.cheatCharacterRptLv.rptlv, isInit: false);
            UserDataStorage.ReputationInfo.NotifyValueChange(ParameterType.None);
        }
    }

    /// <summary>
    /// Takes no ranks from the reply; it only throws away the ones held, which the cheat has made
    /// out of date.
    /// </summary>
    private sealed class Command_Rank(E_CHEAT_TYPE type) : Command(type)
    {
        public override void ReceivePacket(SC_Cheat packet)
        {
            var ranks = UserDataStorage.RankInfo;
            // Both collections are emptied before either notifies, so a listener of the board that
            // also reads the details finds no old entries.
            ranks.Board.Value.Clear();
            ranks.Detail.Value.Clear();
            ranks.Board.NotifyValueChange(ParameterType.None);
            ranks.Detail.NotifyValueChange(ParameterType.None);
        }
    }

    private sealed class Command_QuestClear() : Command(QUEST_CLEAR)
    {
        public override void ReceivePacket(SC_Cheat packet) => HarvestManager.instance.OnUpdateQuestTargetHarvest(null);
    }

    private sealed class Command_GuildWarReward() : Command(GUILD_WAR_REWARD)
    {
        public override void ReceivePacket(SC_Cheat packet) => GuildManager.OnGuildWarReward.DoEach();
    }

    private sealed class Command_Awaken() : Command(AWAKEN_TRANSFORMATION_GAUGE)
    {
        /// <summary>
        /// The value comes from CheatAwakenGauge, so the sender must set that before the reply
        /// arrives; whatever was set last is applied.
        /// </summary>
        public override void ReceivePacket(SC_Cheat packet) =>
            UserDataStorage.AwakenTransformGaugeInformation.Value.AwakentransformCurGauge = instance.CheatAwakenGauge;
    }

    private sealed class Command_Guild(E_CHEAT_TYPE type) : Command(type);
    private sealed class Command_GuildWarRating() : Command(GUILD_WAR_RATING);
    /// <summary>
    /// Report handles this type's value, by passing shopDisplaydiffSec to the server time.
    /// </summary>
    private sealed class Command_ShopDisplayDiffTime() : Command(SHOPDISPLAY_DIFF_TIME);
    private sealed class Command_Empty(E_CHEAT_TYPE type) : Command(type);
}
