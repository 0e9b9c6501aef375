using Engine;
using SceneType = SceneData.SceneType;

// The ways back that cost nothing: the nearest revive point, the camp, and leaving.
public sealed partial class UI_GameResult_Popup
{
    private const float RetryPeriod = 0.5f;

    /// <summary>
    /// No time ends this run, or the stay in the other realm. Whoever is not there would lie here until he is: bots wait beside him, and friends have won long
    /// before he is taken home.
    /// </summary>
    private static bool IsEndless => !IsInFieldBossBattle && Scene is SceneType.Dungeon or SceneType.Field;

    /// <summary>What repeats is played without him, but in a party others may win. In a run that he has entered himself he may still want to stand up.</summary>
    private static float SecondsToChoose =>
        QuestManager.instance.AutoRepeat is QuestManager.AutoRepeatState.none or QuestManager.AutoRepeatState.eliteDungeon ? 600 : 60;

    private static bool HasFallenAlone => GameApp.instance.OpeningQueue.HasFallenAlone;

    private static ResurrectPos NearPlace => Scene is SceneType.ArenaColosseum or SceneType.SiegeWar or SceneType.SiegeSkirmish
        ? ResurrectPos.DEATH_MATCH_POS
        : ResurrectPos.NEAREST_REVIVE_POS;

    public void OnClickReviveNear() => OnReviveNear(manually: true);

    public void OnClickReviveCamp() => OnReviveCamp(manually: true);

    public void OnReviveNear(bool manually) => ReviveForFree(NearPlace, manually);

    public void OnReviveCamp(bool manually) => ReviveForFree(ResurrectPos.CAMP, manually);

    /// <summary>After a reconnection: asks until the server answers.</summary>
    public void TryReviveNearRepeating()
    {
        CancelTimer(ReviveNearWhenAllowed);
        Every(RetryPeriod, RetryPeriod, ReviveNearWhenAllowed);
    }

    public void OnClickExit()
    {
        if (IsInFieldBossBattle)
        {
            AskToQuitFieldBoss();
            return;
        }

        var (quests, scenes) = (QuestManager.instance, SceneManager.instance);
        quests.CancelAutoRepeat();
        if (scenes.Sequence.GetLastField() is null)
        {
            OnReviveNear(manually: true);
        }
        else if (!IsInInstance)
        {
            scenes.GoToPrevField();
            quests.ForgetUserTargetQuest();
        }
        else if (!UI_Exit_Popup.IsShow())
        {
            UI_Exit_Popup.Show();
        }
    }

    /// <summary>Who is not there can't choose. Automatic play goes on at home.</summary>
    private void LeaveAlone()
    {
        if (!HasFallenAlone || !IsEndless)
            return;

        // A daily quest would lead him straight back.
        var quests = QuestManager.instance;
        if (quests.AutoRepeat == QuestManager.AutoRepeatState.dailyQuest)
            quests.ForgetUserTargetQuest();
        if (quests.AutoRepeat != QuestManager.AutoRepeatState.none)
            quests.EndRepeatAfterFall();
        else if (m_KillerObject.Exists() && Texts.WasKilledByMonster.Text(m_KillerObject.Name) is var message)
            GameApp.instance.OpeningQueue.AddWindow(() => UI_BMessageBox.Show(message));
        IndunManager.instance.KeepMenusClosedAtHome();
        SceneManager.instance.GoToPrevField();
    }

    private void ReviveNearWhenAllowed()
    {
        if (RevivalCooltime <= 0)
            AskToRevive(NearPlace, isPressed: false);
    }

    private void ReviveForFree(ResurrectPos pos, bool manually)
    {
        AskToRevive(pos, isPressed: manually);
        if (!manually && Scene != SceneType.ArenaColosseum)
            ShowKillerObjectMessageBox();
    }

    private void AskToRevive(ResurrectPos pos, bool isPressed)
    {
        if (Scene == SceneType.Field && !FieldManager.instance.IsTracing && PlayerController.TryGetCurrent(out var controller))
        {
            // Automatic play would lead him straight back, while he looks for what makes him stronger.
            var isTooStrong = IsKillerTooStrong();
            if (isTooStrong)
            {
                controller.ForgetWay();

                // Who is away grows by hunting around the camp, however often he falls there. Then he tries again. Who has steered on the ground is not away.
                var quests = QuestManager.instance;
                var isThere = !HasFallenAlone || quests.IsUserTargetQuestInterrupted;
                quests.QuestToRetry = quests.UserTargetQuest ?? quests.QuestToRetry;
                quests.ForgetUserTargetQuest();
                if (isThere)
                    SceneManager.instance.ReturnToUsualPlayType();
            }
            // Who is not there to look fights on as he did.
            else if (isPressed && !controller.HasKeptWay)
            {
                SceneManager.instance.ReturnFromFight();
            }
        }
        PacketFlow.Send_CharacterResurrect(ResurrectCostType.NONE, pos, 0, 0);
    }

    /// <summary>Field bosses are for many, and no quest or hunt leads to them. Any other boss wins again over who is away and has no potions left.</summary>
    private bool IsKillerTooStrong() => Player.Exists() && m_KillerObject is MonsterObject { MobType: not E_MOB_TYPE.FIELD_BOSS } killer && killer.Exists()
        && (CommonConfigData.GetReviseType(Player.CharacterData, killer.MonsterData) == CommonConfigData.ReviseTypes.Hard
            || killer.MobType == E_MOB_TYPE.BOSS && HasFallenAlone && Player.Controllers.PotionController?.GetPotionObject(PotionType.HP) is not { Count.Value: > 0 });

    private void AskToQuitFieldBoss()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.FIELD_BOSS_BATTLE_EXIT_TITLE, TextEnum.FIELD_BOSS_BATTLE_EXIT_ARLAM);
        box.SetOkText(TextEnum.UI_Exit_Popup_1923);
        box.OnOK = () =>
        {
            FieldManager.instance.TryQuitFieldBossBattle();
            if (PlayerController.TryGetCurrent(out var controller))
                controller.ForgetWay();
            OnReviveCamp(manually: true);
        };
    }

    /// <summary>Who was away from the screen learns what happened.</summary>
    private void ShowKillerObjectMessageBox()
    {
        if (m_KillerObject is var killer && !killer.Exists())
            return;

        if (Configuration.AutoPlay)
        {
            QuestManager.instance.SetAutoRepeatQuest(QuestManager.instance.AutoRepeatQuestGroupIndex);
            return;
        }
        if (Scene == SceneType.GenocideDungeon)
            return;

        // One that has gone meanwhile is not gone back to.
        var isFieldBoss = killer.LivingData is MonsterObjectData { Record.Type: E_MOB_TYPE.FIELD_BOSS };
        var isGoneBackTo = isFieldBoss && !killer.IsDie() && Scene is not (SceneType.BattleField or SceneType.GuildHall);
        var text =
            killer is CharacterObject ? Texts.WasKilledByPlayer : isGoneBackTo ? Texts.WasKilledByFieldBoss : Texts.WasKilledByMonster;
        var message = text.Text(killer.Name);
        if (Scene is SceneType.SiegeSkirmish or SceneType.BattleField or SceneType.GuildWar or SceneType.HolyWar or SceneType.SiegeWar)
        {
            // The battle goes on meanwhile.
            TellInPassing();
            return;
        }

        var isTooStrong = Scene == SceneType.Field && IsKillerTooStrong();
        GameApp.instance.OpeningQueue.AddWindow(
            () =>
            {
                var box = ShowKillerBox(message + (isTooStrong ? $"\n{Texts.GrowFirst.Text()}" : ""), isGoneBackTo ? killer : null);
                if (!isGoneBackTo)
                    box.InPassing = TellInPassing;

                // Who is led nowhere finds it when he comes back; else the queue closes it after a while.
                return isTooStrong && Battle.PlayType.Value == BattlePlayType.Manual ? null : box;
            },
            isFirst: true,
            belongsHere: true,
            inPassing: isGoneBackTo ? null : TellInPassing);

        void TellInPassing() => UI_SystemMessage.Show(message);
    }

    /// <param name="boss">Whoever has read that it killed him is led back to it.</param>
    private static UI_BMessageBox ShowKillerBox(string message, LivingObject? boss)
    {
        var box = UI_BMessageBox.Show(message);
        box.OnClosing.Add(_ =>
        {
            if (!LivingObject.IsNullOrDie(boss))
                FieldManager.instance.StartTracingFieldBoss(boss.Owner);
        });
        return box;
    }
}
