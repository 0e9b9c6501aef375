namespace Engine;

/// <summary>Changes the picture that a camera has drawn, before anything else is drawn over it.</summary>
public interface ICameraEffect
{
    /// <summary>While none of a camera's effects has anything to do, it draws straight to its target.</summary>
    bool IsNeeded { get; }

    /// <summary>Must fill the target.</summary>
    /// <param name="picture">May be brighter than white; its depth can be read.</param>
    void Apply(RenderTexture picture, in PassTarget target);
}
