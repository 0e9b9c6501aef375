/*
 * Tints an image with one of two realm colours and passes its enabled state through; without an
 * image, nothing happens.
 */
using Engine;

/// <summary>An image of a list row or result screen that takes the colour of a realm.</summary>
[Record]
public sealed class RealmColorImage
{
    public Image? m_TargetImage;
    public Color m_TarskColor;
    public Color m_HollinColor;

    public bool enabled
    {
        get => m_TargetImage.Exists() && m_TargetImage.Enabled;
        set
        {
            if (m_TargetImage.Exists())
                m_TargetImage.Enabled = value;
        }
    }

    public void SetRealm(E_REALM realm, bool useImageAlpha) => SetRealmColor(m_TargetImage, realm, useImageAlpha);

    public void SetRealmColor(Image? targetImage, E_REALM realm, bool useImageAlpha)
    {
        // Another realm, such as NEUTRAL, leaves the colour as it was.
        if (!targetImage.Exists() || realm is not (E_REALM.TARSK or E_REALM.HOLLIN))
            return;

        var color = realm == E_REALM.TARSK ? m_TarskColor : m_HollinColor;
        // With useImageAlpha only red, green and blue change, so a half transparent image stays
        // half transparent.
        targetImage.Color = useImageAlpha ? color with { A = targetImage.Color.A } : color;
    }
}
