/*
 * Changes the main light and manages objects that events create. Colour, strength and rotation run
 * as tweens tagged with the event's name, so a new event takes over from the last of its kind
 * while the other kinds run on. RestoreLight sends the owner's stored values through the same
 * events. Created objects are kept by id: Register enters them, DestroyPrefab takes them out, and
 * PrefabDestroyAll empties the record at the end.
 */
using System.Numerics;
using Engine;

// The scene's light, and objects that a cut-scene brings along.
public sealed partial class MovieSceneEventPlayer
{
    private const string LIGHT = "Light";

    /// <summary>
    /// One object per id. This is the record that PrefabDestroyAll works from, so a created object
    /// must be entered here to be removed at the end.
    /// </summary>
    private readonly Dictionary<string, SceneObject> movieSceneMangedObject = [];

    private static SceneLight? Light => MovieSceneManager.MainLight;

    [MovieSceneEventFuncType("Changes the colour of the sun", LIGHT)]
    public void LightColor(Color color, float duration)
    {
        if (Light.Exists())
            Replace(nameof(LightColor), Tweens.To(Light, static light => light.Sun, static (light, value) => light.Sun = value, color, duration));
    }

    [MovieSceneEventFuncType("Changes the strength of the sun", LIGHT)]
    public void LightIntensity(float intensity, float duration)
    {
        if (Light.Exists())
            Replace(nameof(LightIntensity), Tweens.To(Light, static light => light.Intensity, static (light, value) => light.Intensity = value, intensity, duration));
    }

    [MovieSceneEventFuncType("Switches the sun on or off", LIGHT)]
    public void LightEnable(bool enable)
    {
        if (Light.Exists())
            Light.HasSun = enable;
    }

    [MovieSceneEventFuncType("Turns the sun", LIGHT)]
    public void LightRotation(Vector3 rotation, float duration)
    {
        if (Light.Exists())
            Replace(nameof(LightRotation), Light.Owner.TurnTo(rotation, duration));
    }

    [MovieSceneEventFuncType("Sets the light that comes from the ground", "Amnbient Ground Color")]
    public void AmbientGroundColor(Color color)
    {
        if (Light.Exists())
            Light.Ground = color;
    }

    [MovieSceneEventFuncType("Brings the scene's own light back", LIGHT)]
    public void RestoreLight(float dutation)
    {
        var before = m_owner.OriginalValue;
        // Using the events rather than setting the light directly also stops tweens still running
        // under the same tags, which would otherwise go on overwriting the restored values.
        LightColor(before.LightColor, dutation);
        // The switch and the ground light have no duration and change at once, even when the rest
        // fades. Destroy passes 0, so there everything jumps together.
        LightEnable(before.LightEnable);
        LightRotation(Angles.Of(before.LightRotation), dutation);
        LightIntensity(before.LightIntensity, dutation);
        AmbientGroundColor(before.AmbientGroundColor);
    }

    [MovieSceneEventFuncType("Puts a copy of a template into the world", ETC)]
    public void CreatePrefab(string id, string path, Vector3 position, Vector3 rotation, Vector3 scale)
    {
        if (m_owner.GetObjectFromPool(path) is var item && !item.Exists())
            return;

        (item.Position, item.WorldAngles, item.LocalScale) = (position, rotation, scale);
        Register(id, item);
    }

    [MovieSceneEventFuncType("Attaches a copy of a template to a monster, or with id 0 to the player", ETC)]
    public void CreateAndAttachPrefab(string id, string path, uint targetId)
    {
        // The target is tested before the pool is asked, so without a target no object is taken
        // out.
        if (MonsterOrPlayer(targetId) is var target && !target.Exists() || m_owner.GetObjectFromPool(path) is var item && !item.Exists())
            return;

        // The parent comes first, because the local values set next are relative to it.
        item.SetParent(target.Owner);
        (item.LocalPosition, item.LocalRotation, item.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        Register(id, item);
    }

    [MovieSceneEventFuncType("Removes an object that an event has created", ETC)]
    public void DestroyPrefab(string id)
    {
        // An unknown id is ignored, which lets Register call this for an id that is not yet in
        // use.
        if (!movieSceneMangedObject.Remove(id, out var item))
            return;
        // It goes at the end of the frame; what it has changed must be as before when the next one comes.
        item.Active = false;
        item.Destroy();
    }

    [MovieSceneEventFuncType("Shows or hides an object that the scene's information names; it stays so", ETC)]
    public void ObjectShow(string objectName, bool show)
    {
        if (MovieSceneManager.SceneInfo is var scene && scene.Exists())
            scene.GetRefSceneObject(objectName).ShowIf(show);
    }

    private void Register(string id, SceneObject item)
    {
        // The previous holder of the id is destroyed first. Merely overwriting the entry would
        // leave that object in the world with no record to remove it by.
        DestroyPrefab(id);
        movieSceneMangedObject[id] = item;
        // Both callers have placed the object by now, so the effect starts in its final place.
        if (item.Get<Effect>() is var effect && effect.Exists())
            effect.Play(null);
    }

    /// <summary>
    /// The keys are copied because DestroyPrefab removes entries during the walk.
    /// </summary>
    private void PrefabDestroyAll() => movieSceneMangedObject.Keys.ToList().ForEach(DestroyPrefab);
}
