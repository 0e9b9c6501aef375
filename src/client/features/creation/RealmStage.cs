using Engine;

/// <summary>The homeland of a realm, behind its heroes. Only one is shown at a time, each with its own light and sky.</summary>
[Addition]
public sealed class RealmStage : Component
{
    private static readonly List<RealmStage> Stages = [];

    public E_REALM Realm;

    public static void Show(int realm)
    {
        foreach (var stage in Stages)
            stage.Owner.Active = (int)stage.Realm == realm;

        var place = Main_CreateCharacter.Instance.Locations.GetCameraLocation(realm);
        if (!place.Exists() || CameraController.instance is var camera && !camera.Exists())
            return;

        (camera.Owner.Position, camera.Owner.Rotation) = (place.Position, place.Rotation);
        Main_CreateCharacter.Instance.NarrowView();
    }

    protected override void WhenCreated() => Stages.Add(this);

    protected override void WhenDestroyed() => Stages.Remove(this);
}
