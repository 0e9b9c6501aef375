using System.Collections;
using Engine;

// The level-up effect, which waits for the end of a cut-scene or of a quest's completion.
public sealed partial class CharacterManager
{
    private const float LevelUpEffectSeconds = 3;

    private float m_levelUpEnd;

    /// <summary>A level-up is being shown or waits to be; the offer of better gear comes after it.</summary>
    public bool PendingLevelUpEffect { get; private set; }

    /// <summary>Its sign stands above the player.</summary>
    public bool IsLevelUpShown => Clock.Time < m_levelUpEnd;

    /// <summary>With the new level.</summary>
    public XAction<int> OnPlayerCharacterLevelup { get; } = new();

    /// <summary>With the character's number.</summary>
    public XAction<long> OnPlayerStatusChanged { get; } = new();

    public void OnSC_PlayerCharacterLevelup(SC_CharacterLevelup notice)
    {
        if (notice.charNo == SelectedCharacterNumber.Value)
            OnPlayerCharacterLevelup.DoEach(notice.lv);
    }

    public void OnRecv_SC_ActorStatus(CharacterObject characterObject)
    {
        if (Player.Exists() && characterObject == Player)
            OnPlayerStatusChanged.DoEach(Player.CharacterData.CharacterNumber);
    }

    /// <returns>False when it was put off; whoever keeps it calls again.</returns>
    public bool ShowLevelUpEffect(CharacterObject? character, int newLevel, List<string> rewardTexts, bool checkQuestEvent)
    {
        PendingLevelUpEffect = character.Exists();
        if (!character.Exists())
            return true;

        var isPlayer = character == Player;
        if (isPlayer && ReserveLevelUpEffect(newLevel, rewardTexts, checkQuestEvent))
        {
            // The quest waits for as long as he is in the bag, and what he puts on there would claim this gain as its own.
            if (OpeningQueue.IsInOwnMenu())
                ShowStatusGrowth();
            return false;
        }

        EffectManager.instance.CreateEffectAsync(new EffectCreateParam(character.CharacterData.Record?.LevelupEffect ?? "", character, character.Owner)
            .SetOption(CreateOptions.Link | CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation)
            .SetOnComplete(ShowLevelUpEffectCompleted, LOAD_PRIORITY.EFFECT)
            .SetData(newLevel));
        if (isPlayer)
        {
            m_levelUpEnd = Clock.Time + LevelUpEffectSeconds;
            MovieSceneManager.instance.PlayLevelupRewardEffect(rewardTexts);
            ShowStatusGrowth();
        }
        return true;
    }

    /// <summary>For a level-up that was put off and is never going to be shown.</summary>
    public void UpdateLevelUpByReserveLevelUpEffect(int newLevel)
    {
        if (Player.Exists())
            Player.CharacterData.LevelChanged.Value = newLevel;
        UI_StatusGrowth.ShowTotalAttackDefenseChange(false);
        PendingLevelUpEffect = false;
        ContentLimitManager.instance.OnLevelChange(newLevel);
    }

    public void ProcessAfterLevelUpEffect(float length) => StartRoutine(CoProcessAfterLevelUpEffect(length));

    private static bool ReserveLevelUpEffect(int newLevel, List<string> rewardTexts, bool checkQuestEvent)
    {
        if (MovieSceneManager.instance.IsMovieSceneMode)
            MovieSceneManager.instance.SetReserveLevelUpEffect(newLevel, rewardTexts);
        else if (checkQuestEvent && QuestManager.instance.ContainQuestCompleteEvent())
            QuestManager.instance.SetReserveLevelUpEffect(newLevel, rewardTexts);
        else
            return false;
        return true;
    }

    private void ShowLevelUpEffectCompleted(string effectName, Effect? effect, EffectCreateParam param)
    {
        if (!effect.Exists())
        {
            PendingLevelUpEffect = false;
            return;
        }

        if (effect.Owner.GetBelow<LevelUP>(inactiveToo: true) is var number && number.Exists())
            number.SetLevel((int)param.Data);
        ProcessAfterLevelUpEffect(LevelUpEffectSeconds);
    }

    private IEnumerator CoProcessAfterLevelUpEffect(float length)
    {
        yield return Wait.Seconds(length);
        PendingLevelUpEffect = false;
        EquipDirectlyManager.instance.ShowCandidate();
    }
}
