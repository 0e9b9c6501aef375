using System.Globalization;
using System.Numerics;
using Engine;

public static partial class UtilCode
{
    public const float EPSILON = 0.0001f;

    private static System.Random m_systemRandom => Engine.Chance.Source;

    /// <summary>Cuts the fraction off: −2.7 gives −2.</summary>
    public static float Floor(float value) => (long)value;

    /// <summary>One more than <see cref="Floor"/>, for whole numbers too: 2 gives 3.</summary>
    public static float Ceil(float value) => (long)value + 1;

    /// <summary>
    /// Halves go away from zero. The value is taken at the seven digits that a float means, so 0.49999997 is a half.
    /// </summary>
    public static int RoundToInt(float value) => value switch
    {
        float.NaN => 0,
        <= int.MinValue => int.MinValue,
        >= int.MaxValue => int.MaxValue,
        _ => (int)Math.Round((decimal)value, MidpointRounding.AwayFromZero),
    };

    public static bool Equal(float a, float b) => Equal(a, b, EPSILON);

    public static bool Equal(float a, float b, float epsilon) => MathF.Abs(a - b) < epsilon;

    public static float Diff(float a, float b) => MathF.Abs(a - b);

    public static float Pow4(float value) => value * value * value * value;

    public static bool CheckListIndexIsValid(int count, int index) => index >= 0 && index < count;

    /// <summary>The key of a map object within a scene.</summary>
    public static int GetFieldObjectIndex(int sceneID, int mapObjectID) => mapObjectID + sceneID * 10000;

    public static int GetTriggerKey(int skillIndex, int triggerIndex) => triggerIndex + skillIndex * 100;

    /// <summary>One step of a xorshift generator whose state the caller keeps; 0 stays 0.</summary>
    public static uint Random(ref uint state)
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state;
    }

    /// <summary>Main thread only.</summary>
    public static int GetRandom(int _minIn, int _maxEx) => m_systemRandom.Next(_minIn, _maxEx);

    /// <summary>"#RRGGBB"; the alpha value is left out.</summary>
    public static string ConvertColorToHex(Color color) => string.Create(
        CultureInfo.InvariantCulture, $"#{(int)(color.R * 255):X2}{(int)(color.G * 255):X2}{(int)(color.B * 255):X2}");

    public static string GetHex(int num) => "0123456789ABCDEF"[num].ToString();

    public static Vector3 Pos3DToVector3(Pos3D pos) => new(pos.fX, pos.fY, pos.fZ);

    public static Pos3D Vector3ToPos3D(Vector3 pos) => new(pos.X, pos.Y, pos.Z);
}
