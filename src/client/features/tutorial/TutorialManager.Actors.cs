/*
 * Carries out the script events that act on things in the field: it moves, shows and freezes them,
 * creates monsters, and sets status, AI and targets. ActOnActor chooses by the type of the row,
 * finds objects by name through the TryFind methods, and passes over a row whose object is
 * missing. Monsters of the tutorial type that CreateMonster makes are gathered in
 * m_MonsterGroupByTutorial; OnMonsterDied takes them out and announces a tutorial once the list is
 * empty. The input lock of EnablePlayerCommand is kept in m_restores, so that it can also be
 * released when no later event does it.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using EventTypes = TutorialEventData.TutorialEventTypes;

// Events that place, create and command what stands on the field.
public sealed partial class TutorialManager
{
    /// <summary>
    /// MeshReach limits how far Place looks for a point on the mesh; IdleMoveRange goes into the
    /// data of a created monster.
    /// </summary>
    private const float MeshReach = 10, IdleMoveRange = 50;
    private const string PlayerName = "player";

    /// <summary>Of the monsters that only this client knows. The map's own objects keep theirs.</summary>
    private static int m_nextMonsterID = 1;

    /// <summary>
    /// The created monsters that have not died yet. All CreateMonster rows share this one list,
    /// whatever tutorial index they carry.
    /// </summary>
    private readonly List<MonsterController_TutorialTypeA> m_MonsterGroupByTutorial = [];

    private void ActOnActor(TutorialEventData row)
    {
        // The look-ups stand in the when clauses, so a row whose object is not found matches no
        // case and nothing happens.
        switch (row.Type)
        {
            case EventTypes.SetPosition when TryFindAnywhere(row[0], out var item):
                Place(item, ReadVector(row, 1), ReadVector(row, 4));
                break;
            case EventTypes.ShowLivingObject:
                foreach (var name in row.ValueArray)
                {
                    if (TryFind(name, out var hidden))
                        hidden.Active = true;
                }
                break;
            case EventTypes.StopAnimation or EventTypes.StartAnimation:
                foreach (var name in row.ValueArray)
                {
                    if (TryFind<LivingObject>(name, out var animated))
                        animated.Controllers.AnimationEventController.ChangeAnimationSpeed(row.Type == EventTypes.StartAnimation ? 1 : 0);
                }
                break;
            case EventTypes.SetProjectileSpeed when TryFind<ProjectileCarrier>(row[0], out var projectile):
                projectile.Velocity = ReadVector(row, 1);
                break;
            case EventTypes.CreateMonster:
                CreateMonster(row);
                break;
            // TryFind gives active objects, so an actor that is still hidden is looked for below
            // Players instead. && binds tighter than ||, and the assignment inside the condition
            // is what gives actor its value on that second way.
            case EventTypes.SetStatus when TryFind<LivingObject>(row[0], out var actor) || TryFindBelow("Players", row[0], out var hiddenActor) && (actor = hiddenActor.Get<LivingObject>()).Exists():
                SetStatus(actor.LivingData, (StatusData.StatusTypes)row[1].ToInt32(), row[2].ToFloat());
                break;
            case EventTypes.SetAI when TryFind<LivingObject>(row[0], out var actor) && Enum.TryParse<AIStateTypes>(row[1], ignoreCase: true, out var state):
                actor.Controllers.LivingObjectUtilityController.SetAiState(state, false, false);
                break;
            case EventTypes.EnableAutoPlay when TryFind<LivingObject>(row[0], out var actor):
                EnableAutoPlay(actor.Controllers.BController, row[1].ToBool());
                break;
            case EventTypes.EnablePlayerCommand:
                EnablePlayerCommand(row.Value == "1");
                break;
            case EventTypes.Trace when TryFind<LivingObject>(row[0], out var actor):
                // Tracing starts if part 2 is "1" and the target is found; in all other cases null
                // is passed, which stops it.
                Trace(actor.Controllers.TraceController, row[2] == "1" && TryFind(row[1], out var traced) ? traced : null);
                break;
            case EventTypes.SetPlayerName when TryFind<CharacterObject>(row[0], out var character):
                character.CharacterData.CharacterNick = row[1];
                break;
            case EventTypes.LookAtObject when TryFind<LivingObject>(row[0], out var actor) && TryFind(row[1], out var target):
                actor.Controllers.LivingObjectUtilityController.LookAtPos(target.Position);
                if (CameraController.instance.ViewPointMode == CameraController.ViewPointModes.Back)
                    CameraController.instance.SetOnCameraToBackward(force: false);
                break;
        }
    }

    /// <summary>An active object of that name; "player" is the player's own character.</summary>
    private static bool TryFind(string name, [NotNullWhen(true)] out SceneObject? item)
    {
        // If the player's character does not exist, "player" is looked up like any other name. An
        // empty name is not looked up at all.
        item = name == PlayerName && Player is var player && player.Exists() ? player.Owner : name.Length > 0 ? Loaded.Object(name) : null;
        return item.Exists();
    }

    private static bool TryFind<T>(string name, [NotNullWhen(true)] out T? part) where T : Component
    {
        part = TryFind(name, out var item) ? item.Get<T>() : null;
        return part.Exists();
    }

    /// <summary>Also something of a screen, shown or not.</summary>
    private static bool TryFindAnywhere(string name, [NotNullWhen(true)] out SceneObject? item)
    {
        if (!TryFind(name, out item))
            item = UIManager.instance.Owner.FindBelow(name);
        return item.Exists();
    }

    private static bool TryFindBelow(string parent, string name, [NotNullWhen(true)] out SceneObject? item)
    {
        item = TryFind(parent, out var group) ? group.FindBelow(name) : null;
        return item.Exists();
    }

    /// <summary>
    /// part is the index of x, so 4 reads parts 4, 5 and 6.
    /// </summary>
    private static Vector3 ReadVector(TutorialEventData row, int part) => new(row[part].ToFloat(), row[part + 1].ToFloat(), row[part + 2].ToFloat());

    private static void Place(SceneObject item, Vector3 position, Vector3 angles)
    {
        // If the mesh has no point within reach, the position from the row is used unchanged.
        position = UtilCode.Object3D.SamplePosition(position, out var onMesh, MeshReach) ? onMesh : position;
        if (item.Get<LivingObject>() is var actor && actor.Exists())
            actor.Controllers.BController.API_SetPosition(position, angles);
        else
            item.Position = position;
        item.WorldAngles = angles;
        // The camera is set up again only when the player's own character was moved, and after the
        // move, because it takes its place from the player.
        if (Player is var player && player.Exists() && item == player.Owner)
        {
            CameraController.instance.InitCamera();
            CameraController.instance.InitCameraPosFromPlayer(null, player);
        }
    }

    private void CreateMonster(TutorialEventData row)
    {
        // Skips numbers that the map's own objects use. If the counter is 1 and the map has 1 and
        // 2, the monster gets 3 and the next search begins at 4.
        while (MapObjectManager.instance.MapObjectDataFile.Get(m_nextMonsterID) is not null)
            m_nextMonsterID++;
        // The parts of the row are: 0 the monster, 1 to 3 its position, 4 to 6 its angles, 7 the
        // name by which later events find it, 8 the tutorial index.
        var place = new MapObjectData
        {
            MapObjectType = MapObjectData.DataType.Monster,
            Active = true,
            ID = m_nextMonsterID++,
            Position = ReadVector(row, 1),
            Angle = ReadVector(row, 4),
            IdleMoveRange = IdleMoveRange,
            isPreview = true,
        };
        var monster = MonsterManager.instance.CreateMonster(row[0].ToInt32(), place, isPreview: false);
        if (!monster.Exists())
            return;

        (monster.Owner.WorldAngles, monster.Owner.Name) = (place.Angle, row[7]);
        if (TryFind("Monsters", out var parent))
            monster.Owner.SetParent(parent, keepWorldPlace: true);
        monster.Controllers.BController.StartAIFunction();
        monster.StartSpawnEffect();
        // Monsters with another controller stay on the field but do not count towards the group,
        // so their death begins nothing.
        if (monster.Controllers.BController is not MonsterController_TutorialTypeA controller)
            return;

        controller.TutorialIndex = row[8].ToInt32();
        m_MonsterGroupByTutorial.Add(controller);
        controller.OnStateToDie.Add(OnMonsterDied);
    }

    /// <summary>The last one of a group begins the tutorial that it is tied to.</summary>
    private void OnMonsterDied(MonsterController_TutorialTypeA monster, int tutorialIndex)
    {
        // Unsubscribes first, so that one monster cannot be counted twice.
        monster.OnStateToDie.Remove(OnMonsterDied);
        // Monsters that were destroyed without dying are dropped too; left in, they would keep the
        // count above 0. With two monsters tied to tutorial 7, the first death leaves 1 and the
        // second leaves 0 and announces 7. If the indices differ, that of the last to die counts.
        m_MonsterGroupByTutorial.RemoveAll(other => other == monster || !other.Exists());
        if (m_MonsterGroupByTutorial.Count == 0)
            OnIntroTutorialTriggered.DoEach(tutorialIndex, true);
    }

    private static void Trace(TraceController? tracer, SceneObject? target)
    {
        if (!tracer.Exists())
            return;

        if (target.Exists())
            tracer.StartTrace(target);
        else
            tracer.StopTrace();
    }

    private static void SetStatus(LivingObjectData data, StatusData.StatusTypes type, float total)
    {
        // The script gives the total it wants, but what is stored is the difference: for a total
        // of 100 where StatusWithBuff gives 80, it is 20. The current values are calculated
        // afterwards so that they include it.
        data.StatusModify.SetValue(type, total - data.StatusWithBuff.GetValue(type));
        data.CalcStatusCurrent();
    }

    private static void EnableAutoPlay(BController controller, bool on)
    {
        // A tutorial monster only gets its flag changed; its AI function is neither started nor
        // stopped here.
        if (controller is MonsterController_TutorialTypeA monster)
            monster.AllowAutoPlay = on;
        else if (on)
            controller.StartAIFunction();
        else
            controller.StopAIFunction();
    }

    private void EnablePlayerCommand(bool on)
    {
        // Releases an earlier lock before a new one is taken, so two rows in a row that switch
        // commands off still hold one lock, and a single Undo frees the input.
        m_restores.Undo(nameof(EnablePlayerCommand));
        if (on)
            return;

        InputManager.instance.Lock();
        m_restores.Keep(nameof(EnablePlayerCommand), InputManager.instance.Unlock);
    }
}
