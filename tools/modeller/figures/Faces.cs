/*
 * Holds two tables of ready-made settings for Face, six women and six men. Each entry sets the
 * skull's proportions, all between 0 and 1, and then the painted features, mostly in millimetres.
 * What an entry leaves out keeps the default from Face, so a change there reaches these faces too.
 * Nothing is built here: the shape comes from calling ToShape on an entry.
 */
namespace Modeller;

/// <summary>The faces that players can choose.</summary>
public static class Faces
{
    /// <summary>
    /// None of these sets a Beard, so all keep None.
    /// </summary>
    public static readonly Face[] Women =
    [
        // Gentle, sharp, sturdy, noble, bold, wild.
        new(new Skull { Jaw = 0.3f, Chin = 0.3f, Cheeks = 0.5f, Brow = 0.05f, Nose = 0.1f, NoseLength = 0.2f, Lips = 0.6f })
        {
            // The iris is meant to be cut by the lids: its centre lies at 2.5 + 0.22 * 12.5 = 5.25
            // and its top at 16.25, but the upper lid ends at 15.
            Eye = new(20, 12.5f), Iris = 11, Slant = 1, LashWidth = 2.6f, Brow = new(3.4f, -0.5f), BrowHeight = 22, Mouth = 15, Smile = 2.6f,
        },
        new(new Skull { Jaw = 0.12f, Chin = 0.45f, Cheeks = 0.7f, Brow = 0.1f, Nose = 0.05f, NoseLength = 0.5f, Lips = 0.45f })
        {
            // A Slant of 5 lowers the inner corner by 0.45 * 5 * 2 = 4.5.
            Eye = new(20.5f, 9.5f), Iris = 9.6f, Slant = 5, LashWidth = 3, Brow = new(3, 4), BrowHeight = 18, Mouth = 16, Lip = Look.Hex("C86A70"),
        },
        new(new Skull { Jaw = 0.55f, Chin = 0.4f, Cheeks = 0.6f, Brow = 0.25f, Nose = 0.4f, NoseLength = 0.25f, Lips = 0.75f })
        {
            Eye = new(19, 11), Iris = 10, Slant = 0, LashWidth = 2.1f, Brow = new(4.8f, 0.5f), BrowHeight = 20.5f, Mouth = 18, Smile = 2.8f, HasFreckles = true,
        },
        new(new Skull { Jaw = 0.25f, Chin = 0.5f, Cheeks = 0.9f, Brow = 0.15f, Nose = 0.15f, NoseLength = 0.7f, Lips = 0.9f })
        {
            // Lips of 0.9 gives 2.2 + 0.9 * 3.4 = 5.26, so the lower lip is about 7.1 deep in the
            // middle.
            Eye = new(20, 10), Iris = 9.6f, Slant = 3, LashWidth = 3.2f, Brow = new(3, 2), BrowHeight = 21.5f, Mouth = 16, Lip = Look.Hex("A83C50"),
        },
        new(new Skull { Jaw = 0.4f, Chin = 0.5f, Cheeks = 0.5f, Brow = 0.3f, Nose = 0.25f, NoseLength = 0.4f, Lips = 0.5f })
        {
            Eye = new(19.5f, 10), Iris = 9.4f, Slant = 3, LashWidth = 2.2f, Brow = new(4.2f, 2.5f), BrowHeight = 18.5f, Mouth = 17, HasScar = true,
        },
        new(new Skull { Jaw = 0.35f, Chin = 0.25f, Cheeks = 0.8f, Brow = 0.05f, Nose = 0.3f, NoseLength = 0.1f, Lips = 0.7f })
        {
            Eye = new(20.5f, 11.5f), Iris = 10.6f, Slant = 2, LashWidth = 3, Brow = new(3.8f, 1), BrowHeight = 21, Mouth = 15.5f, Smile = 2, Lip = Look.Hex("D87880"), Paint = Look.Hex("F0EAD8"),
        },
    ];

    /// <summary>
    /// None of these sets LashWidth, so all keep 1.6. Where Slant is missing, it is 1 and not 0.
    /// </summary>
    public static readonly Face[] Men =
    [
        // Young, bearded, scarred, sly, broad, wild.
        new(new Skull { Jaw = 0.6f, Chin = 0.55f, Cheeks = 0.4f, Brow = 0.45f, Nose = 0.3f, NoseLength = 0.4f, Lips = 0.35f })
        {
            Eye = new(18.5f, 9.5f), Iris = 9, Brow = new(5, 1), BrowHeight = 18.5f, Mouth = 17.5f, Smile = 2.4f, Lip = Look.Hex("D89888"),
        },
        new(new Skull { Jaw = 0.8f, Chin = 0.6f, Cheeks = 0.5f, Brow = 0.8f, Nose = 0.6f, NoseLength = 0.5f, Lips = 0.3f })
        {
            Eye = new(17.5f, 8), Iris = 8.4f, Brow = new(6.2f, 1.5f), BrowHeight = 17, Beard = Beard.Full, Lip = Look.Hex("CC8C7C"),
        },
        new(new Skull { Jaw = 0.85f, Chin = 0.8f, Cheeks = 0.7f, Brow = 0.9f, Nose = 0.5f, NoseLength = 0.6f, Lips = 0.2f })
        {
            Eye = new(17.5f, 7.5f), Iris = 8.2f, Slant = 2, Brow = new(5.6f, 3), BrowHeight = 16, Beard = Beard.Short, HasScar = true, Lip = Look.Hex("CC9080"),
        },
        new(new Skull { Jaw = 0.4f, Chin = 0.7f, Cheeks = 0.8f, Brow = 0.5f, Nose = 0.2f, NoseLength = 0.8f, Lips = 0.3f })
        {
            Eye = new(18.5f, 8), Iris = 8.6f, Slant = 4, Brow = new(4.4f, 3.5f), BrowHeight = 17.5f, Beard = Beard.Goatee, Lip = Look.Hex("D09080"),
        },
        new(new Skull { Jaw = 1, Chin = 0.6f, Cheeks = 0.6f, Brow = 0.6f, Nose = 0.9f, NoseLength = 0.4f, Lips = 0.6f })
        {
            // A Jaw of 1 also makes the neck its widest, 0.053. Mouth is half the width, so this
            // one spans 40, and the negative second number of Brow lets the outer end sink.
            Eye = new(18, 9), Iris = 8.8f, Slant = 0, Brow = new(6.5f, -1), BrowHeight = 19.5f, Mouth = 20, Beard = Beard.Moustache, Lip = Look.Hex("CC8C7C"),
        },
        new(new Skull { Jaw = 0.65f, Chin = 0.6f, Cheeks = 0.8f, Brow = 0.6f, Nose = 0.4f, NoseLength = 0.5f, Lips = 0.4f })
        {
            Eye = new(18.5f, 8.5f), Iris = 8.8f, Slant = 3, Brow = new(5.4f, 2.5f), BrowHeight = 17.5f, Lip = Look.Hex("D09080"), Paint = Look.Hex("C83830"),
        },
    ];
}
