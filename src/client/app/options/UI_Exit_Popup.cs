/*
 * Asks before the player leaves a dungeon or battle, and then takes the way out that fits the
 * scene. OnClick_Exit closes the popup and chooses between leaving at once when the player is
 * dead, asking the party, and asking a question of its own. A confirmed question of its own leads
 * through SceneManager.CancelMatchingFirst to Leave, which has a branch for scenes that need more
 * than a return to the previous field. The question last shown is kept in s_question, so that
 * Withdraw can close it.
 */
using Engine;
using SceneType = SceneData.SceneType;

/// <summary>The way out of a dungeon or a battle, back to the field.</summary>
public sealed class UI_Exit_Popup : UIPopup
{
    /// <summary>
    /// Static, because the popup is closed before the question appears, and Withdraw must still
    /// reach the question without it.
    /// </summary>
    private static UI_BMessageBox? s_question;

    public static void Show() => UIManager.instance.GetOrNew<UI_Exit_Popup>();

    /// <summary>
    /// The var pattern also matches null, so Exists is the real check that a popup was found.
    /// </summary>
    public static bool IsShow() => UIManager.instance.Get<UI_Exit_Popup>() is var popup && popup.Exists() && popup.Owner.IsLive;

    /// <summary>The dungeon or battle is over: there is nothing left to give up.</summary>
    public static void Withdraw()
    {
        UIManager.instance.Delete<UI_Exit_Popup>();
        if (s_question.Exists())
            s_question.Close();
    }

    public void OnClick_Continue() => Close();

    public void OnClick_Option()
    {
        Close();
        UI_Configuration.Show();
    }

    public void OnClick_Exit()
    {
        Close();
        var scenes = SceneManager.instance;
        // Both are taken once, before any question: the type that Leave gets later is the one that
        // held when the button was pressed.
        var (type, reason) = (scenes.GetSceneType(), PartyReason(scenes));

        // Who has fallen there came by a button that says so, and is not asked a third time. Of a party raid he would lose the reward.
        if (OpeningQueue.IsPlayerDead && type != SceneType.DungeonPartyRaid && (type == SceneType.Dungeon || scenes.IsRaidTypeScene()))
        {
            // A dead player in a dungeon with a party has a reason and goes by LeaveWithoutQuest;
            // one without a party takes the branch of Leave for his scene.
            if (reason is null)
                Leave(type);
            else
                LeaveWithoutQuest();
            return;
        }
        if (reason is not null)
        {
            // LeaveWithoutQuest is handed over in place of Leave, so the special steps that Leave
            // has for a scene type are not part of this path.
            s_question = PartyManager.instance.AskPartyCancel(reason.Value, LeaveWithoutQuest);
            return;
        }

        var (title, question) = QuestionOf(type, scenes.CurrentScene);
        // The name of the field to return to is put into the question, or an empty text if no last
        // field is known.
        s_question = UI_BMessageBox.ShowOkCancel(title.Text(), question.Text(scenes.Sequence.GetLastField()?.SceneName ?? ""));
        if (s_question.Exists())
            s_question.OnOK = () => SceneManager.CancelMatchingFirst(() => Leave(type));
    }

    /// <summary>What a party has begun together, it is asked about.</summary>
    private static PartyManager.PartyCancelReason? PartyReason(SceneManager scenes) => scenes.GetSceneType() switch
    {
        SceneType.Dungeon when PartyManager.instance.HasPlayerParty => PartyManager.PartyCancelReason.DungeonExitButton,
        SceneType.DungeonPartyRaid => PartyManager.PartyCancelReason.DungeonPartyRaidExitButton,
        SceneType.GuildDungeon => PartyManager.PartyCancelReason.GuildDungeonExitButton,
        SceneType.EternalSanctum_Guild => PartyManager.PartyCancelReason.EternalSanctumGuildExit,
        _ => null,
    };

    private static (TextEnum Title, TextEnum Question) QuestionOf(SceneType type, SceneData? scene)
    {
        // Only a dungeon with a rule of its own gets this title and question, and an event changes
        // just the title. A dungeon without a rule falls through to the general title and its own
        // line below.
        if (type == SceneType.Dungeon && scene is not null && IndunManager.instance.GetAttributeIndunRuleWithIndex(scene.SceneID) is { } rule)
            return (rule.IsEvent ? TextEnum.UI_EVENT_DUNGEON_24 : TextEnum.MESSAGE_UI_Exit_Popup_05_title, TextEnum.MESSAGE_UI_Exit_Popup_05);

        return (TextEnum.PVP_OK, type switch
        {
            SceneType.Dungeon => TextEnum.MESSAGE_UI_Exit_Popup_02,
            SceneType.ArenaColosseum => TextEnum.COLOSEUM_MSG_61,
            SceneType.ArenaPvp => TextEnum.MESSAGE_UI_Exit_Popup_04,
            SceneType.GuildWar => TextEnum.UI_EXIT_POPUP_QUIT,
            SceneType.EternalSanctum => TextEnum.TOWER_MSG_38,
            SceneType.BattleField => TextEnum.BATTLEFIELD_MSG_69,
            SceneType.SiegeWar => TextEnum.Siege_InGame_Exit_PopUp,
            SceneType.SiegeVisitField => TextEnum.Siege_OutGame_Message183,
            SceneType.SiegeSkirmish => TextEnum.SKIRMISH_MSG_068,
            SceneType.DimensionRaid => TextEnum.UI_DIMENSIONRAID_MSG_10,
            SceneType.GenocideDungeon => TextEnum.UI_GENO_EXIT,
            SceneType.GuildHall => TextEnum.GUILD_HIDEOUT_Exit,
            SceneType.HolyWar => TextEnum.HOLYWAR_TEXT_17,
            _ => TextEnum.MESSAGE_DailyDungeon_EXIT,
        });
    }

    private static void Leave(SceneType type)
    {
        switch (type)
        {
            case SceneType.SpecialDungeon:
                // The hero dies here first, and only then is the server told that the dungeon is
                // given up.
                Die();
                PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonAbort();
                break;
            case SceneType.Dungeon:
                // Besides returning to the field and forgetting the target quest, this way also
                // stops the automatic repeat, which would otherwise stay on.
                LeaveWithoutQuest();
                QuestManager.instance.CancelAutoRepeat();
                break;
            case SceneType.GuildWar:
                GuildWarManager.instance.ExitGuildWar(false);
                break;
            case SceneType.EternalSanctum:
                // Set before Die, so that the mark of giving up already stands when the death is
                // dealt with.
                UserDataStorage.EternalSanctumInfo.Value.give_up = true;
                Die();
                PacketFlow_EternalSanctum.Send_CS_IndunTowerAbort();
                break;
            case SceneType.BattleField:
                BattleFieldManager.instance.ExitBattleField(openBattleFieldPage: false, target: null);
                break;
            case SceneType.SiegeWar:
                SiegeManager.instance.ExitSiege(false);
                break;
            case SceneType.DimensionRaid:
                DimensionRaidManager.instance.Exit(false);
                break;
            // Scene types without a branch, such as the arenas or the guild hall, simply go back
            // to the field and keep the target quest.
            default:
                SceneManager.instance.GoToPrevField();
                break;
        }
    }

    /// <summary>The player does not want to go on with what led him here.</summary>
    private static void LeaveWithoutQuest()
    {
        SceneManager.instance.GoToPrevField();
        QuestManager.instance.ForgetUserTargetQuest();
    }

    private static void Die()
    {
        // Without a living player object or its controllers nothing happens, and the callers still
        // send their packets.
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.Controllers?.DamageController.Suicide();
    }
}
