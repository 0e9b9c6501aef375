using System.Numerics;
using Engine;

/// <summary>
/// Bakes a table of colours from the controls of a colour grader. The maps' own tables are made by it beforehand, so their cameras
/// need no more than <see cref="LutComponent"/>.
/// </summary>
public sealed class ColorGradingComponent(ColorGradingComponent.ColorGradingSettingsSerializedData settings) : PostProcessBaseComponent
{
    /// <summary>How much red, green and blue make a colour bright.</summary>
    private static readonly Vector3 Brightness = new(0.3f, 0.59f, 0.11f);

    private Texture? m_internalLut;

    /// <summary>The number is that of the steps for each colour.</summary>
    public enum ColorGradingPrecision
    {
        Normal = 16,
        High = 32,
    }

    [Record]
    public sealed class ColorGradingSettingsSerializedData
    {
        public bool enabled;
        public ColorGradingPrecision precision = ColorGradingPrecision.Normal;
        public ColorWheelsSettings colorWheels = new();
        public BasicsSettings basics = new();
        public ChannelMixerSettings channelMixer = new();
        public CurvesSettings curves = new();
    }

    /// <summary>What dark, middle and bright parts turn towards. Only the hue counts and how strong it is: white leaves them.</summary>
    [Record]
    public sealed class ColorWheelsSettings
    {
        public Color shadows = Color.White, midtones = Color.White, highlights = Color.White;
    }

    [Record]
    public sealed class BasicsSettings
    {
        /// <summary>Above 0 warmer, below it colder; and from green to magenta.</summary>
        public float temperatureShift, tint;

        /// <summary>As a part of a whole turn.</summary>
        public float hue;
        public float saturation = 1;

        /// <summary>More saturation for what has little of it.</summary>
        public float vibrance;
        public float value = 1, contrast = 1, gain = 1, gamma = 1;
    }

    /// <summary>Of which parts of the old colour each part of the new one is made.</summary>
    [Record]
    public sealed class ChannelMixerSettings
    {
        public Vector3[] channels = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
    }

    /// <summary>From each old value to its new one; a missing curve leaves them.</summary>
    [Record]
    public sealed class CurvesSettings
    {
        [Optional] public Curve? master, red, green, blue;
    }

    public override bool IsEnabled => settings.enabled;
    protected override string[] Keywords { get; } = ["ENABLE_COLOR_GRADING"];

    /// <summary>The table that its settings make, as <see cref="LutComponent"/> takes it.</summary>
    public Texture BakeLUT()
    {
        var (size, grade) = ((int)settings.precision, new Grade(settings));
        var table = LutComponent.GenerateIdentityLut(size);
        for (var i = 0; i < size * size * size; i++)
        {
            var (red, green, blue) = (i % size, i / size % size, i / (size * size));
            var color = grade.Change(new Vector3(red, green, blue) / (size - 1));
            table.SetPixel(blue * size + red, size - 1 - green, new(color.X, color.Y, color.Z));
        }
        return table;
    }

    public override void OnDisable()
    {
        m_internalLut = null;
        base.OnDisable();
    }

    protected override void Apply(PassMaterial uberMaterial)
    {
        m_internalLut = BakeLUT();
        uberMaterial.Switch("ENABLE_COLOR_GRADING", true);
        uberMaterial.Set("_LutTex", m_internalLut);
        uberMaterial.Set("_LutParams", new Vector4(1f / m_internalLut.Width, 1f / m_internalLut.Height, m_internalLut.Height - 1, 1));
    }

    /// <summary>The settings as the numbers that each colour is worked out with.</summary>
    private sealed class Grade(ColorGradingSettingsSerializedData settings)
    {
        private readonly BasicsSettings basics = settings.basics;
        private readonly Vector3 balance = WhiteBalance(settings.basics.temperatureShift, settings.basics.tint);
        private readonly Vector3 lift = Away(settings.colorWheels.shadows) * 0.1f;
        private readonly Vector3 gamma = Each(Away(settings.colorWheels.midtones), static away => 1 / MathF.Max(0.01f, MathF.Pow(2, away * 0.5f)));
        private readonly Vector3 gain = Each(Away(settings.colorWheels.highlights), static away => MathF.Pow(2, away * 0.5f));
        private readonly Quaternion hue = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.One), settings.basics.hue * MathF.Tau);

        public Vector3 Change(Vector3 color)
        {
            color = Balance(color);
            // Lift moves the dark end and leaves the bright one, gain does the opposite, and gamma only what lies between.
            color = Each(color * gain + lift * (Vector3.One - color), gamma, static (part, power) => MathF.Pow(MathF.Max(part, 0), power));
            color = Vector3.Clamp(color * basics.gain, Vector3.Zero, Vector3.One);
            // An even curve through black, the middle and white: nothing is cut off.
            color += color * (Vector3.One - color) * (color * 2 - Vector3.One) * (basics.contrast - 1) * 3;
            color = Saturate(Each(color, part => MathF.Pow(MathF.Max(part, 0), 1 / basics.gamma)));
            var mixer = settings.channelMixer.channels;
            color = Vector3.Clamp(new(Vector3.Dot(color, mixer[0]), Vector3.Dot(color, mixer[1]), Vector3.Dot(color, mixer[2])), Vector3.Zero, Vector3.One);
            var curves = settings.curves;
            color = new(curves.red?.At(color.X) ?? color.X, curves.green?.At(color.Y) ?? color.Y, curves.blue?.At(color.Z) ?? color.Z);
            return Vector3.Clamp(curves.master is { } master ? Each(color, master.At) : color, Vector3.Zero, Vector3.One);
        }

        private Vector3 Saturate(Vector3 color)
        {
            var grey = new Vector3(Vector3.Dot(color, Brightness));
            var strength = MathF.Max(color.X, MathF.Max(color.Y, color.Z)) - MathF.Min(color.X, MathF.Min(color.Y, color.Z));
            color = grey + (color - grey) * basics.saturation * (1 + basics.vibrance * (1 - strength));
            return Vector3.Transform(color, hue) * basics.value;
        }

        /// <summary>Works on light, as the eye's three kinds of cones take it.</summary>
        private Vector3 Balance(Vector3 color)
        {
            if (balance == Vector3.One)
                return color;

            var light = color * color;
            var cones = new Vector3(
                0.390405f * light.X + 0.549941f * light.Y + 0.00892632f * light.Z,
                0.0708416f * light.X + 0.963172f * light.Y + 0.00135775f * light.Z,
                0.0231082f * light.X + 0.128021f * light.Y + 0.936245f * light.Z) * balance;
            light = new(
                2.85847f * cones.X - 1.62879f * cones.Y - 0.024891f * cones.Z,
                -0.210182f * cones.X + 1.1582f * cones.Y + 0.000324281f * cones.Z,
                -0.041812f * cones.X - 0.118169f * cones.Y + 1.06867f * cones.Z);
            return Vector3.SquareRoot(Vector3.Max(light, Vector3.Zero));
        }

        private static Vector3 WhiteBalance(float shift, float tint)
        {
            if (shift == 0 && tint == 0)
                return Vector3.One;

            var x = 0.31271f - shift * (shift < 0 ? 0.1f : 0.05f);
            var y = 2.87f * x - 3 * x * x - 0.27509508f + 0.05f * tint;
            var (wide, deep) = (x / y, (1 - x - y) / y);
            return new(
                0.949237f / (0.7328f * wide + 0.4296f - 0.1624f * deep),
                1.03542f / (-0.7036f * wide + 1.6975f + 0.0061f * deep),
                1.08728f / (0.0030f * wide + 0.0136f + 0.9834f * deep));
        }

        /// <summary>How far each part of a wheel's colour lies from its grey, whatever its brightness.</summary>
        private static Vector3 Away(Color color)
        {
            var mean = (color.R + color.G + color.B) / 3;
            return mean < 1e-4f ? Vector3.Zero : new Vector3(color.R, color.G, color.B) / mean - Vector3.One;
        }

        private static Vector3 Each(Vector3 color, Func<float, float> change) => new(change(color.X), change(color.Y), change(color.Z));

        private static Vector3 Each(Vector3 color, Vector3 other, Func<float, float, float> change) => new(change(color.X, other.X), change(color.Y, other.Y), change(color.Z, other.Z));
    }
}
