/*
 * Checks the awakening transformation in a running client: as the player lives it, as another
 * player sees it, and as it must not carry over to the next character. The three facts hand
 * private methods to Walk.Run, and these open the walk. The gauge is filled on the server through
 * Fill, the start is asked for by key or by packet, and what follows is awaited in the client,
 * because it arrives later. IsInSecondBody and AssertUsualBody judge which model is in use. The
 * steps of a walk build on one another, so their order matters.
 */
using System.Numerics;
using Brask;
using Engine;
using Server;
using Tests.Server;
using Phase = E_AWAKEN_TRANSFORMATION_STATE;

namespace Tests;

public class TransformationWalks
{
    private const int Town = 1002, StartField = 1001, ThirdTrial = 1040903;

    /// <summary>
    /// A copy, so the Hero of TransformationTests keeps his own place. The watcher's place is
    /// reckoned from it: (-2, 0.3, -40).
    /// </summary>
    private static readonly GivenCharacter Hero = TransformationTests.Hero with { Position = new Vector3(0, 0.3f, -38) };

    [Fact]
    public void The_players_transformation_ends_by_time_death_travel_and_a_lost_connection() => Walk.Run(OwnTransformation);

    [Fact]
    public void Those_who_watch_see_it_begin_and_end() => Walk.Run(WatchedTransformation);

    [Fact]
    public void The_next_character_does_not_burn_for_the_last_one() => Walk.Run(NextTransformer);

    /// <summary>
    /// Four transformations in one walk, ended in turn by time, death, a lost server and travel.
    /// After each one, AwaitUsualBody must find the attack that he had before the first.
    /// </summary>
    private static void OwnTransformation()
    {
        using var walk = Walk.InField(Hero with { Awakenings = 2 });
        // The nearest of the monsters more than 15 away, so that he has some way to go before he
        // can strike. If none is that far off, MinBy gives null and the next line throws.
        var prey = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster => DistanceTo(monster) > 15).MinBy(DistanceTo)!;
        Bystanders.Remove(walk, prey.ActorID);
        AwakenOnceMore(walk);
        // Taken after the awakening and before the first transformation, so that attack is the
        // value to which he must come back.
        var (gauge, attack) = (UserDataStorage.AwakenTransformGaugeInformation.Value, walk.Player.CharacterData.TotalAttack);
        walk.Press(Key.Digit9);
        walk.Hold(Key.Space, 3);
        Assert.Equal(Phase.NONE, walk.Player.AwakenTransformState);
        Assert.InRange(gauge.AwakentransformCurGauge, 1, 500);

        Transform();
        Assert.True(walk.Player.CharacterData.TotalAttack > attack);
        // Reckons the status anew. It must agree with the stored total, or the next reckoning
        // during the transformation would change his attack.
        var status = new StatusCollection();
        walk.Player.CharacterData.CalcStatus(status, exceptPetEquipment: false, excludeMoonstoneEquipStats: false);
        Assert.Equal(walk.Player.CharacterData.TotalAttack, status.GetTotalAttack(walk.Player.CharacterData.GetCurrentSkillLevelDatas()));
        walk.Keep("Transformed");

        // He walks up to the enemy whom he has chosen, as in his own body.
        ((PlayerController)walk.Player.Controllers.BController).ManualTargeting(prey);
        walk.Press(Key.Space);
        walk.Await(() => walk.Player.CompareAIState(AIStateTypes.AwakenTransformAttack), "the blow", seconds: 6);
        Assert.InRange(DistanceTo(prey), 0, 6);
        walk.StepSeconds(0.5);
        walk.Keep("Strikes");
        walk.StepSeconds(1.5);
        walk.Hold(Key.S, 0.6);
        walk.Keep("Runs");
        walk.Frame = 0.1;

        // Its end comes in the middle of a hit stop, which must not hold him when he is back in that body.
        walk.Await(StrikeUntilTheEnd, "the end", seconds: 60);
        AwaitUsualBody();
        walk.Keep("Burning");

        // A blow that left before he heard of the end is refused without a word.
        PacketFlow_Actor.CS_ActorUseSkill(walk.Player.ActorID, (int)TransformationTests.SoulStrike, 1);
        walk.Step(3);
        Assert.DoesNotContain(walk.Await<UI_Alarm_Message>().m_Messages, static line => line.Owner.Active);
        // In Transform the same gain fills the gauge. While he still burns, it must not.
        Fill(walk, Hero.Name);
        walk.Step(2);
        Assert.False(gauge.IsGaugeMax);

        Transform();
        walk.Server.Run(world => world.Get<Vitals>().Hurt(ActorOf(world, Hero.Name), ActorOf(world, Hero.Name), uint.MaxValue, isShown: false));
        walk.Await<UI_GameResult_Popup>();
        walk.StepSeconds(1);
        walk.Keep("Dead");
        walk.Press("ReviveHere");
        walk.Await(() => !walk.Player.IsDie());
        walk.StepSeconds(3);
        AwaitUsualBody();

        Transform(isCutShort: true);
        walk.StopServer();
        // The client must notice the loss before the server is back, or no reconnection would be
        // tested.
        walk.Await(() => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.StartServer();
        AwaitUsualBody();

        Transform(isTappedInSkill: true);
        Travel(walk, Town);
        AwaitUsualBody();
        walk.Keep("InTown");

        float DistanceTo(MonsterObject monster) => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position);

        // The condition does work of its own: whenever it is asked, it stops the animation anew,
        // so that a stop is under way at the moment of the end.
        bool StrikeUntilTheEnd()
        {
            walk.Player.Controllers.AnimationEventController.ChangeAnimationSpeed(time: 1, speed: 0);
            return !UtilCode.IsAwakenTransformation();
        }

        // Brings him into the second body and leaves its end to the caller. It first waits until
        // the last burning is over, since a gain before that does not fill the gauge.
        void Transform(bool isCutShort = false, bool isTappedInSkill = false)
        {
            walk.Await(() => walk.Player.AwakenTransformState == Phase.NONE, "the end of the burning", seconds: 40);
            Assert.False(walk.Await<UI_ActionSlotPad>().ButtonOf(UI_BaseSlotPad.SlotIndex.SKILL1).m_AwakenTransformLimit!.Active);
            Fill(walk, Hero.Name);
            // The "or" belongs to the pattern, so the full gauge is needed for both idle states.
            walk.Await(() => gauge.IsGaugeMax && walk.Player.Controllers.BController.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle);
            if (isTappedInSkill)
            {
                // Here the key is tapped while skill 1 is under way, and must count all the same.
                // The other branch holds it from rest.
                walk.Hold(Key.Digit1, () => walk.Await(() => walk.Player.CompareAIState(AIStateTypes.Skill01)));
                walk.Press(Key.Digit9);
            }
            else
            {
                walk.Hold(Key.Digit9, 0.3);
            }
            // Puts him into another state right after the key. The change of body must still be
            // completed, since the same wait follows.
            if (isCutShort)
                walk.Player.SetAiState(AIStateTypes.Skill01);
            walk.Await(() => walk.Player.AwakenTransformState == Phase.ON_TRANSFORMED);
            walk.StepSeconds(1);
            Assert.True(IsInSecondBody(walk.Player));
            Assert.False(walk.Player.CompareAIState(AIStateTypes.AwakenTransform));
            Assert.False(walk.Sees("Skill1"));
        }

        // Waits for the end, whatever its cause, and then checks what the player would notice: the
        // model, the attack, the buttons, and that skill 1 starts again by its key.
        void AwaitUsualBody()
        {
            walk.Await(() => !UtilCode.IsAwakenTransformation(), "the end", seconds: 60);
            walk.StepSeconds(2);
            AssertUsualBody(walk.Player);
            Assert.Equal(attack, walk.Player.CharacterData.TotalAttack);
            Assert.False(walk.Sees("AwakenTransformAttack"));
            walk.Hold(Key.Digit1, () => walk.Await(() => walk.Player.CompareAIState(AIStateTypes.Skill01)));
            walk.StepSeconds(2);
        }
    }

    private static void WatchedTransformation()
    {
        using var walk = Walk.InField(new() { Level = 10, Position = Hero.Position - new Vector3(2, 0, 2) });
        Bystanders.Remove(walk);
        using var other = new ThinClient();
        other.Play(walk.Server, Hero with { Serial = "Bob", Name = "Bob" });
        var number = walk.Server.Run(world => ActorOf(world, "Bob").Character.Number);
        // Looked up anew at each use, because the object may be another one after a change of map.
        // The number stays his.
        CharacterObject Bob() => CharacterManager.instance.GetCharacterObject(number)!;
        walk.Await(() => Bob().Exists() && Bob().m_loadedParts);
        walk.Frame = 0.1;

        Bob().CharacterData.Equipments.GetEquippedSoulItem(E_CHARACTER_SOUL_ITEM_SLOT.WEAPON)!.enchant_level = 10;
        Transform();
        walk.Step();
        var sparks = Bob().Owner.FindBelow("SoulWeaponGlow_3(Clone)")!;
        Assert.InRange(sparks.Position.Y - Bob().Owner.Position.Y, 0.5f, 3);
        walk.Keep("Transformed");

        var (place, goal) = (Bob().Owner.Position, Bob().Owner.Position + new Vector3(3, 0, 0));
        var strike = CustomPacket.PlayerActionToActor(number, AIStateTypes.AwakenTransformAttack, 0, Vector3.UnitX, place, AIStateTypes.None);
        // Offset tells how much of the buffer is written, and so the length to send. The move
        // follows at once, so that it reaches the watcher while the blow is still going.
        other.Send(new CS_RelayAll { dataLen = (ushort)strike.Offset, data = strike.Buffer });
        other.Send(new CS_CharacterMove { stPos = place.ToPos3D(), stPosTarget = goal.ToPos3D() });
        other.CatchUp();
        walk.Await(() => Vector3.Distance(Bob().Owner.Position, goal) < 1, "him to run after his blow", seconds: 6);

        // The second body, too, goes when he is out of sight, and comes back with him, or as soon as it is built.
        CharacterManager.instance.UnloadCharacterAsync(Bob());
        Assert.False(IsInSecondBody(Bob()));
        CharacterManager.instance.LoadCharacterAsync(Bob());
        walk.Await(() => IsInSecondBody(Bob()), "the second body");
        Bob().DestroyAwakenTransformObject();
        CharacterManager.instance.AsyncCreateAwakenTransformObject(Bob(), useHighQualityModel: false);
        walk.Await(() => IsInSecondBody(Bob()), "the new second body");
        // The aura goes with the usual body: it must be missing here, and be back within 2 seconds
        // of the end.
        Assert.DoesNotContain(Bob().Owner.GetAllBelow<Effect>(), IsAura);
        walk.Await(() => Bob().AwakenTransformState == Phase.ON_BURNING, "the end", seconds: 30);
        AssertUsualBody(Bob());
        walk.Await(() => Bob().Owner.GetAllBelow<Effect>().Any(IsAura), "his aura", seconds: 2);

        // Who comes later sees it too.
        Transform();
        Travel(walk, Town);
        Travel(walk, StartField);
        walk.Await(() => Bob().Exists() && IsInSecondBody(Bob()), "the second body");
        walk.StepSeconds(1);
        walk.Keep("Later");

        // What hides other players hides this body too, and does not bring back the usual one.
        var reasons = CharacterManager.instance.ShowNetPlayers;
        reasons.Lock(CharacterManager.NetPlayerHideTypes.Skill);
        Assert.Empty(Bob().Owner.GetAllBelow<ModelVisual>());
        reasons.Unlock(CharacterManager.NetPlayerHideTypes.Skill);
        // Both checks are needed: one that the second body is still the one in use, the other that
        // something of him is drawn again.
        Assert.True(IsInSecondBody(Bob()));
        Assert.NotEmpty(Bob().Owner.GetAllBelow<ModelVisual>());

        other.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = Town });
        walk.StepSeconds(1);
        other.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = StartField });
        other.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        walk.Await(() => Bob().Exists() && Bob().m_loadedParts);
        walk.StepSeconds(1);
        AssertUsualBody(Bob());

        Transform(isCutShort: true);
        walk.Server.Run(world => world.Get<Vitals>().Hurt(ActorOf(world, "Bob"), ActorOf(world, "Bob"), uint.MaxValue, isShown: false));
        walk.StepSeconds(2);
        AssertUsualBody(Bob());
        walk.Keep("Dead");

        static bool IsAura(Effect effect) => effect.Owner.Name.StartsWith("FX_Aura", StringComparison.Ordinal);

        // Starts Bob's transformation with three packets: the request, the skill and the state.
        // The minute on the server's clock comes first, so that the last burning is over and the
        // gain counts. The actor id is read at each call, since it may change with the map.
        void Transform(bool isCutShort = false)
        {
            walk.Server.Advance(TimeSpan.FromMinutes(1));
            Fill(walk, "Bob");
            var actorId = Bob().ActorID;
            Assert.Equal(E_RESULT.SUCCESSED, other.Ask<SC_AwakenTransformationRequest>(new CS_AwakenTransformationRequest()).result);
            other.Ask<SC_ActorUseSkillResult>(new CS_ActorUseSkill { userActorId = actorId, skillLevelIndex = TransformationTests.Transformation });
            other.Send(new CS_ActorClientState { actorId = actorId, clientState = (int)AIStateTypes.AwakenTransform });
            other.CatchUp();
            if (isCutShort)
            {
                walk.Step(2);
                Bob().SetAiState(AIStateTypes.Evade);
            }
            walk.Await(() => Bob().AwakenTransformState == Phase.ON_TRANSFORMED && IsInSecondBody(Bob()), "the second body");
        }
    }

    /// <summary>
    /// Two characters of one account play after each other in the same client, so what it has
    /// stored for the first is still there when the second comes.
    /// </summary>
    private static void NextTransformer()
    {
        using var walk = Walk.InField(Hero, WalkSetup.Unseen with { Others = [Hero with { Name = "Nova" }] });
        UI_CoolTime Burning() => walk.Await<UI_ActionSlotPad>().m_AwakenTransformGaugeCoolTime;
        var first = walk.Player.CharacterData.CharacterNick;
        Fill(walk, first);
        walk.Await(() => UserDataStorage.AwakenTransformGaugeInformation.Value.IsGaugeMax);
        walk.Hold(Key.Digit9, 0.3);
        walk.Await(() => walk.Player.AwakenTransformState == Phase.ON_TRANSFORMED);
        // Takes the transformation past its end on the server. The pad must be seen cooling for
        // the first character, or the last check would prove nothing.
        walk.Server.Advance(TimeSpan.FromSeconds(25));
        walk.Await(() => Burning().IsCooling);

        var next = walk.Server.Run(world => world.Accounts.FindCharacter(first == "Nova" ? Hero.Name : "Nova")!.Number);
        SceneManager.ReturnToCharacters();
        walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable);
        PacketFlow_Login.CS_CharacterSelect(next);
        walk.AwaitField();
        Assert.Equal(next, walk.Player.CharacterData.CharacterNumber);
        Assert.False(Burning().IsCooling);
    }

    /// <summary>The second body and its button must come with the class, without a new login.</summary>
    private static void AwakenOnceMore(Walk walk)
    {
        // He has two awakenings already. The trial is booked directly on the server, so that the
        // third can be asked for without playing it.
        walk.Server.Run(world => world.Players[0].Character.State<QuestLog>().Completed.Add(ThirdTrial));
        PacketFlow_Awaken.CS_CharacterAwake(AwakeningTests.ThirdGrade);
        var complete = walk.Await<UI_AwakenComplete>();
        walk.StepSeconds(3);
        walk.Keep("ThirdGrade");
        walk.Press(complete.m_CloseButton);
        walk.Await<UI_Alarm_GetSpecializeSkill>(alarm => alarm.Owner.Active);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.True(walk.Sees("AwakenTransform"));
    }

    private static void Travel(Walk walk, int map)
    {
        SceneManager.instance.AskToMoveScene(map, _ => { });
        walk.Press("m_uiButtonOk");
        // The new map's number comes first, because AwaitField alone could be content with the
        // field that he is about to leave.
        walk.Await(() => SceneManager.instance.GetLoadSceneID() == map);
        walk.AwaitField();
    }

    private static PlayerActor ActorOf(global::Server.World world, string name) => world.Players.Single(player => player.Character.Name == name).Actor!;

    /// <summary>
    /// The points are given on the server and the client hears of them later, so whoever needs a
    /// full gauge there has to wait for IsGaugeMax.
    /// </summary>
    private static void Fill(Walk walk, string name) => walk.Server.Run(world => world.Get<Transformations>().Gain(ActorOf(world, name), 1000));

    /// <summary>
    /// False while no parts are loaded, so it can be awaited. The usual mesh must also be gone, or
    /// both bodies would be seen at once.
    /// </summary>
    private static bool IsInSecondBody(CharacterObject character) =>
        character.Appearance.CharacterData.PartGameObjectInfo is { } parts && parts.IsChangedModelAwakenObject() && !parts.SkinnedMeshGameObject.IsLive;

    /// <summary>
    /// Stricter than the opposite of IsInSecondBody: the parts must be loaded and the state over.
    /// As one tuple, a failure shows the three values together.
    /// </summary>
    private static void AssertUsualBody(CharacterObject character)
    {
        var parts = character.Appearance.CharacterData.PartGameObjectInfo!;
        Assert.Equal((false, false, true), (UtilCode.IsAwakenTransformation(character), parts.IsChangedModelAwakenObject(), parts.SkinnedMeshGameObject.IsLive));
    }
}
