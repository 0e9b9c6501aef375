/*
 * Checks the server's rules for awakening a character into a higher class and for changing between
 * the two branches, then checks the game tables those rules rest on. The first tests play a
 * character through a ThinClient and change or read the world through server.Run. The later ones
 * compare each awakened class with the base class at the head of its line, so that awakening costs
 * neither damage, skills nor points. A failed comparison names the tool that brings the tables in
 * line.
 */
using Server;
using Tests.Server;

namespace Tests;

public class AwakeningTests : ServerTest
{
    /// <summary>
    /// These are shared with AwakeningWalks, which plays the same classes, trial and scroll through
    /// the client.
    /// </summary>
    public const int FirstGrade = 1001001, AttackBranch = 1002101, DefenceBranch = 1002201, ThirdGrade = 1003101, JobChangeScroll = 300001, FirstTrial = 1030901;
    private const int ArcherBranch = 1002102, FirstBlow = 146001, OfAttackBranch = 566091, Ward = 566021, Vigor = 566041;

    /// <summary>
    /// Each refused row breaks one rule: level 14 is one short of 15, the quest is not done, the
    /// branch skips the first grade, or FirstGrade + 1 (1001002) lies on the archer's line.
    /// </summary>
    [Theory]
    [InlineData(14, true, FirstGrade, E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT)]
    [InlineData(15, false, FirstGrade, E_RESULT.FAILED_CHARACTER_QUEST_LIMIT)]
    [InlineData(30, true, AttackBranch, E_RESULT.FAILED_WRONG_INPUT1)]
    [InlineData(30, true, FirstGrade + 1, E_RESULT.FAILED_WRONG_INPUT1)]
    [InlineData(15, true, FirstGrade, E_RESULT.SUCCESSED)]
    public void Awakening_takes_the_next_class_its_level_and_its_quest_and_pays_once(int level, bool hasDoneQuest, uint target, E_RESULT expected)
    {
        var player = Play(new() { Level = level });
        if (hasDoneQuest)
            server.Run(world => world.Players[0].Character.State<QuestLog>().Completed.Add(FirstTrial));

        var request = new CS_CharacterAwake { awakeCharIndex = target };
        Assert.Equal(expected, player.Ask<SC_CharacterAwake>(request).eResult);
        // The same request must fail again even after a success, because the first grade is then
        // no longer the next class.
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_CharacterAwake>(request).eResult);
        Assert.Equal(expected == E_RESULT.SUCCESSED ? FirstGrade : (int)E_CHARACTER_INDEX.WARRIOR, server.Run(world => world.Players[0].Character.Class));
    }

    [Fact]
    public void A_job_change_leads_to_the_other_branch_for_a_scroll_once_a_day()
    {
        var player = Play(new() { Level = 22, Awakenings = 2, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 2, JobChangeScroll)] });
        var watcher = Play(new() { Serial = "Bob", Name = "Bob" });
        var (number, scroll) = server.Run(world => (world.Players[0].Character.Number, world.Players[0].Character.State<Bag>().StackOf(JobChangeScroll).itemSerial));
        SC_CharacterJobChange Change(int target, int item) => player.Ask<SC_CharacterJobChange>(new CS_CharacterJobChange { itemSerialMaterial = item, changeCharIndex = (uint)target });

        // A valid scroll does not help towards the present class, another character's branch, a
        // higher or lower grade, or no class at all. The count of 1 left from 2 after the real
        // change shows that these attempts used none.
        Assert.All([AttackBranch, ArcherBranch, ThirdGrade, FirstGrade, 0], target => Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Change(target, scroll).eResult));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_ITEM, Change(DefenceBranch, scroll - 1).eResult);
        // A special skill of the attack branch is learned before he leaves that branch, and more
        // are learned in the other before he returns.
        Reinforce(OfAttackBranch + 1);
        Assert.Equal(1, Change(DefenceBranch, scroll).remainCnt);
        Assert.Equal((uint)DefenceBranch, watcher.Wait<SC_CharacterJobChangeNotify>().changeCharIndex);

        Assert.Equal(E_RESULT.FAILED_ITEM_USE_TIME, Change(AttackBranch, scroll).eResult);
        // A full day has to pass on the server's clock before the next change is accepted.
        server.Advance(TimeSpan.FromDays(1));
        Reinforce(Ward + 1, Ward + 2, Vigor + 1, Vigor + 2);
        // Lists sent for the skills just learned are thrown away, so that the Wait below gets the
        // one sent with the job change.
        player.TakeAll<SC_SpecializeList>();
        Assert.Equal(E_RESULT.SUCCESSED, Change(AttackBranch, scroll).eResult);
        Assert.Equal((10, 10), player.Wait<SC_SpecializeList>() is var points ? (points.usedSkillPoint, points.maxSkillPoint) : default);

        // A special skill's levels follow its base number, so Ward + 1 is its first level and Ward
        // + 2 its second. They are sent in the order given.
        void Reinforce(params int[] levels) => Assert.All(levels, level => Assert.Equal(
            E_RESULT.SUCCESSED, player.Ask<SC_SpecializeReinforce>(new CS_SpecializeReinforce { charNo = number, specializeInfo = new() { specializeIndex = level } }).eResult));
    }

    [Fact]
    public void An_awakened_class_has_blows_of_its_own_that_deal_what_those_of_its_weapon_do()
    {
        var player = Play(new() { Level = 28, Awakenings = 3 });
        var (id, own) = server.Run(static world => (world.Players[0].Actor!.Id, world.Tables.Find<CharacterDataRecord>(ThirdGrade)!.SkillIndexAttack1));
        // The server expects the skill together with its level: skill 146001 at level 1 is sent as
        // 14600101.
        E_RESULT Strike(int skill) => player.Ask<SC_ActorUseSkillResult>(new CS_ActorUseSkill { userActorId = id, skillLevelIndex = (uint)(skill * 100 + 1) }).result;
        Assert.Equal(E_RESULT.SUCCESSED, Strike(own));
        Assert.NotEqual(E_RESULT.SUCCESSED, Strike(FirstBlow));

        server.Run(world =>
        {
            foreach (var row in world.Tables.Rows<CharacterAwakenData>().Select(job => world.Tables.Find<CharacterDataRecord>(job.CharacterIndex)!))
            {
                // The first class in the line-up is the base class, and its weapon sets the damage
                // the awakened blows have to match.
                var root = world.Tables.Find<CharacterDataRecord>(world.Tables.LineUpOf(row.Index)[0])!;
                var weapon = world.Tables.Find<ItemRawData>(root.RefItemIndexWeapon)!;
                Assert.True(row.IsAwakenAttak());
                Assert.True(
                    Damage(weapon.refSkillIndexAttack1, weapon.refSkillIndexAttack2, weapon.refSkillIndexAttack3, weapon.refSkillIndexAttack4)
                        == Damage(row.SkillIndexAttack1, row.SkillIndexAttack2, row.SkillIndexAttack3, row.SkillIndexAttack4),
                    "Run tools/awakened-stats.");
            }

            (int, int) Damage(params int[] blows)
            {
                // Damage is summed over all levels of the four blows, apart for monsters and for
                // PVP. The totals are compared, not blow against blow.
                var levels = world.Tables.Rows<SkillLevelData>().Where(level => blows.Contains(level.SkillIndex)).ToArray();
                return (levels.Sum(static level => level.Damage), levels.Sum(static level => level.DamagePVP));
            }
        });
    }

    [Fact]
    public void An_awakened_class_has_the_skills_and_points_of_its_base_class_at_every_level() => server.Run(world =>
    {
        var rows = world.Tables.Rows<CharacterStatusData>().ToDictionary(row => (row.Index, row.Level));
        foreach (var job in world.Tables.Rows<CharacterAwakenData>())
        {
            var root = world.Tables.LineUpOf(job.CharacterIndex)[0];
            // Each level of the base class needs a row in the awakened class; a missing one throws
            // at the lookup. The order within a kit counts, so the same skills in other slots fail
            // as well.
            foreach (var row in rows.Values.Where(row => row.Index == root))
                Assert.True(Kit(row).SequenceEqual(Kit(rows[(job.CharacterIndex, row.Level)])), "Run tools/awakened-stats.");
        }

        static int[] Kit(CharacterStatusData row) =>
            [row.SpellPoint, row.SkillPassive01, row.SpecializeSkillPoint, row.SpecializeActiveSkillSlotCount, .. Enumerable.Range(1, 20).Select(row.GetSkillIndex)];
    });
}
