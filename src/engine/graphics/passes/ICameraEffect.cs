namespace Engine;

/// <summary>Changes the picture that a camera has drawn, before anything else is drawn over it.</summary>
public interface ICameraEffect
{
    /// <summary>While none of a camera's effects has anything to do, it draws straight to its target.</summary>
    bool IsNeeded { get; }

    /// <summary>Takes a copy of the next picture, which is drawn for that even while nobody sees the screen.</summary>
    bool TakesCopy => false;

    /// <summary>Must fill the target.</summary>
    /// <param name="picture">May be brighter than white.</param>
    /// <param name="depth">How far away each pixel is, 0 near to 1 far, as the camera's lens counts it.</param>
    void Apply(RenderTexture picture, Texture depth, in PassTarget target);
}
