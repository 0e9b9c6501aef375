using Engine;

/// <summary>Makes a part of a figure a costume, which takes the colour of its item.</summary>
public sealed class CostumeCloth : Component
{
    public const string MaterialName = "Brask/Character/CharacterPBS2_Costume";

    /// <summary>Whenever it is put on: one that was taken off has its plain materials again.</summary>
    protected override void WhenEnabled()
    {
        var visual = Owner.Get<Visual>()!;
        Material[] materials = [.. visual.Materials];
        materials[0] = materials[0].Copy();
        materials[0].Name = MaterialName;
        visual.Wear(materials);
    }
}
