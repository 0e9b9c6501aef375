using System.Numerics;
using Engine;
using Server;

namespace Tests;

/// <summary>A character face to face with the first monster of its map, which is made to last.</summary>
internal sealed class Sparring : IDisposable
{
    private const uint FirstMonster = 101, Endless = 1_000_000;

    private static readonly Vector3 Ring = new(-7, 1, -4);

    public Sparring(E_CHARACTER_INDEX kind, string name, WalkSetup? setup = null) =>
        Walk = Walk.InField(new() { Class = kind, Level = 20, Position = Ring, Cash = 25 }, setup, name);

    public Walk Walk { get; }
    public MonsterObject Monster { get; private set; } = null!;
    public CharacterObject Player => Walk.Player;
    public ActiveSkillController Skills => Player.Controllers.ActiveSkillController;
    public AIStateTypes PlayerState => Player.Controllers.BController.AIState;
    public float Distance => Vector3.Distance(Player.Owner.Position, Monster.Owner.Position);

    /// <summary>The blows of the two as the client showed them, and what the server took from their victims.</summary>
    public List<(uint Victim, uint Damage)> Shown { get; } = [];
    public List<(uint Victim, uint Damage)> Taken { get; } = [];

    /// <param name="amongOthers">Leaves the other monsters and the bots on the map.</param>
    public void Meet(bool amongOthers = false)
    {
        Walk.Await(static () => ActorManager.instance.Get(FirstMonster).Exists(), "the monster", seconds: 10);
        Monster = (MonsterObject)ActorManager.instance.Get(FirstMonster)!;
        if (!amongOthers)
            Bystanders.Remove(Walk, FirstMonster);
        OnServer(static (_, monster) =>
        {
            monster.BaseStatus.statArr[(int)StatusData.StatusTypes.HP - 1] = Endless;
            monster.RecalculateStatus();
        });
        SetHealth(FirstMonster, Endless);
        foreach (var fighter in (LivingObject[])[Player, Monster])
            fighter.Controllers.DamageController.OnAttackEvent += (_, target, damage) => Shown.Add((target.ActorID, (uint)damage));
        Walk.Server.Run(world => world.AddListener<Attacked>(Record, 0));
        Face();
    }

    /// <summary>Provokes the monster, and turns to it when it has come.</summary>
    public void Face()
    {
        OnServer(static (player, monster) => player.Host.World.Raise(new Attacked(monster, player, 0)));
        Walk.Await(
            () => Distance < 2.5f, () => $"the monster, {Distance:F1} m away in {Monster.Controllers.BController.AIState}", seconds: 15);
        Player.Controllers.LivingObjectUtilityController.LookAtPos(Monster.Owner.Position);
    }

    /// <summary>Runs on the server, with the player's actor and the monster.</summary>
    public void OnServer(Action<PlayerActor, Actor> work) =>
        Walk.Server.Run(world => work(world.Players[0].Actor!, world.Players[0].Actor!.Host.Find(FirstMonster)!));

    public void SetHealth(uint actorId, uint health) => OnServer((player, _) =>
    {
        player.Host.Find(actorId)!.Health = health;
        player.Send(new SC_ActorHeal { actorId = actorId, currentHp = health });
    });

    public void Begin(Key key, AIStateTypes state) =>
        Walk.Hold(key, () => Walk.Await(() => PlayerState == state, () => $"{state}, not {PlayerState}", seconds: 3));

    public void AwaitRest() =>
        Walk.Await(() => PlayerState is AIStateTypes.Idle or AIStateTypes.StandIdle, () => $"the end of {PlayerState}", seconds: 5);

    public void Dispose() => Walk.Dispose();

    private void Record(Attacked blow)
    {
        if (blow is { Attacker: PlayerActor or { Id: FirstMonster }, Amount: > 0 })
            Taken.Add((blow.Victim.Id, blow.Amount));
    }
}
