using Engine;

/// <summary>Makes a part of a figure a costume, which takes the colour of its item.</summary>
public sealed class CostumeCloth : Component
{
    public const string MaterialName = "Brask/Character/CharacterPBS2_Costume";

    protected override void WhenCreated()
    {
        var visual = Owner.Get<Visual>()!;
        Material[] materials = [.. visual.Materials];
        materials[0] = materials[0].Copy();
        materials[0].Name = MaterialName;
        visual.Wear(materials);
    }
}
