using System.Numerics;
using Engine;

/// <summary>Takes the player's commands for his character, unless they are locked.</summary>
public sealed partial class InputManager : SingletonBehaviour<InputManager>
{
    /// <summary>The speed of a walk, as a part of a run.</summary>
    private const float Walk = 0.3f;

    /// <summary>Right and forward as the player sees it; as long as the part of the speed that he wants.</summary>
    public Vector2 Direction
    {
        get
        {
            var keys = new Vector2(Input.Horizontal, Input.Vertical);
            if (!Enabled || keys == Vector2.Zero)
                return Vector2.Zero;
            return Vector2.Normalize(keys) * (Input.Held(Key.LeftShift) ? Walk : 1);
        }
    }

    public void Lock() => Enabled = false;

    public void Unlock() => Enabled = true;
}
