/*
 * Keeps total experience in the profile and derives the level from it. Rewards and cheats all end
 * in SetExperience, which stores the capped total, recounts the level and, if that changed, raises
 * LevelChanged, informs the player if there is one, and raises one Deed per level gained. A row's
 * TotalExp is the total at which its level is finished and the next begins.
 */
namespace Server;

/// <summary>The character's level has changed, by one or by several.</summary>
internal sealed record LevelChanged(Character Character);

/// <summary>Experience, and the levels that it leads to.</summary>
internal sealed class Levels : Feature
{
    private IReadOnlyList<CharacterLevelData> Rows => Tables.Rows<CharacterLevelData>();

    private int HighestLevel => Rows.Max(row => row.Level);

    protected override void Register()
    {
        Gives(E_REWARD_TYPE.EXP, (receipt, reward) =>
        {
            // At the highest level this adds nothing, while the receipt and the Deed still carry
            // the full amount.
            AddExperience(receipt.Character, reward.amount);
            receipt.Others.Add(reward);
            World.Raise(new Deed(receipt.Character, DeedKind.GainedExperience, 0, reward.amount));
        });
        // Lifts a stored total to the minimum of its level. With less, the next gain would recount
        // the level and could lower it.
        Updates<Profile>((_, profile) => profile.Experience = Math.Max(profile.Experience, ExperienceAt(profile.Level)));
        Fills((Character character, ref RewardToInvenResult result) => result.remainExp = character.Profile.Experience);

        Cheat(E_CHEAT_TYPE.CHARACTER_LV, Cheats.WithNumber((player, level) => SetLevel(player.Character, level)));
        Cheat(E_CHEAT_TYPE.CHARACTER_EXP, Cheats.WithNumber((player, total) => SetExperience(player.Character, total)));
        Fills((Character character, ref SC_Cheat reply) =>
            reply.cheatCharacterLv = new() { charNo = character.Number, lv = character.Level, exp = character.Profile.Experience });
    }

    /// <summary>
    /// Goes through experience so that total and level agree. If rows 1 and 2 have totals of 100
    /// and 250, level 3 sets 250, and SetExperience counts two rows and arrives at 1 + 2 = 3. Level
    /// 1 has no row below it and gives 0.
    /// </summary>
    public void SetLevel(Character character, long level) => SetExperience(character, ExperienceAt(Math.Clamp(level, 1, HighestLevel)));

    /// <summary>All that it takes to reach the level.</summary>
    private long ExperienceAt(long level) => Rows.FirstOrDefault(row => row.Level == level - 1)?.TotalExp ?? 0;

    private void AddExperience(Character character, long amount)
    {
        if (character.Level < HighestLevel)
            SetExperience(character, character.Profile.Experience + amount);
    }

    private void SetExperience(Character character, long experience)
    {
        var (profile, before) = (character.Profile, character.Level);
        // The total stops at the start of the highest level, so nothing piles up beyond it.
        profile.Experience = Math.Min(experience, ExperienceAt(HighestLevel));
        profile.Level = Math.Min(1 + Rows.Count(row => row.TotalExp <= profile.Experience), HighestLevel);
        if (profile.Level == before)
            return;

        World.Raise(new LevelChanged(character));
        if (World.PlayerOf(character) is { } player)
            Announce(player);
        // From level 4 to 6 this yields 5 and 6. After a drop the count would be negative, which
        // Range rejects with an exception, hence the Max.
        foreach (var level in Enumerable.Range(before + 1, Math.Max(profile.Level - before, 0)))
            World.Raise(new Deed(character, DeedKind.ReachedLevel, level));
    }

    /// <summary>A new level restores the health and readies the skills.</summary>
    private void Announce(Player player)
    {
        var (character, actor) = (player.Character, player.Actor);
        // Reload comes before the notice is built and before MaxHealth is read, so that both
        // reflect the new level.
        actor?.Reload();
        var notice = World.Fill(character, new SC_CharacterLevelup
        {
            charNo = character.Number,
            lv = character.Level,
            exp = character.Profile.Experience,
            statusData = actor?.Status ?? World.Get<Stats>().Of(character),
        });
        // Without an actor there is no host to broadcast to and no health to restore, so the
        // player alone is told.
        if (actor is null)
        {
            player.Send(notice);
            return;
        }

        // A dead actor stays at 0, so a level gained after death doesn't revive it.
        actor.Health = actor.IsDead ? 0 : actor.MaxHealth;
        actor.Cooldowns.Clear();
        actor.Host.Broadcast(notice);
        actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
        World.Get<Equipment>().TellCooldowns(actor);
    }
}
