namespace Halvanes;

/// <summary>The row of stars that missions fill. Many stand in two rows, the lower one longer.</summary>
public sealed class StarOrder : Component
{
    public const int MOST = 12;

    private const int IN_A_ROW = 7;
    private const float ONE_ROW = 0.72f, TWO_ROWS = 0.56f;    // size of the stars: below them stands what they pay

    public SceneObject m_objRow1 = null!, m_objRow2 = null!;
    public Template m_objStar = null!;
    public Label m_tmpTitle = null!;
    public Sprite? m_sprStar;                   // got; an empty one looks as its template

    private readonly List<SceneObject> m_listObjStar = [];

    public IReadOnlyList<SceneObject> Stars => m_listObjStar;

    public void ConfigMissionStar(string title, int amountStar, int currentStar)
    {
        m_tmpTitle.Text = title;
        while (m_listObjStar.Count < MOST) m_listObjStar.Add(m_objStar.Create(m_objRow1));
        int upper = amountStar <= IN_A_ROW ? amountStar : (amountStar - 1) / 2;
        for (int i = 0; i < MOST; i++)
        {
            SceneObject star = m_listObjStar[i];
            star.SetParent(i < upper ? m_objRow1 : m_objRow2, stay: false);
            star.SetActive(i < amountStar);
            star.Get<Picture>()!.Instead = i < currentStar ? m_sprStar : null;
        }
        m_objRow2.SetActive(amountStar > IN_A_ROW);
        m_objRow1.Parent!.LocalScale = new Vector2(amountStar > IN_A_ROW ? TWO_ROWS : ONE_ROW);
    }

    public void SetGotStar(int index) => GetStarTarget(index).Get<Picture>()!.Instead = m_sprStar;
    public SceneObject GetStarTarget(int amountStar) => m_listObjStar[Math.Clamp(amountStar, 0, MOST - 1)];
}
